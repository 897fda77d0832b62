namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class LocalQuests
    {
        public const string Countdown = "LocalQuest_countdown";
        public const string FromLevel = "LocalQuest_from_level";
        public const string NoneLeft = "LocalQuest_none_left";
    }
}
