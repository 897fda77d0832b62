namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Waves
    {
        public const string FailedTitle = "Waves_failed_title";
        public const string Failed = "Waves_failed";
        public const string Trial = "Waves_trial";
        public const string AllDone = "Waves_all_done";
        public const string NeedsLevel = "Waves_needs_level";
        public const string NoMore = "Waves_no_more";
    }
}
