namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class LinearQuests
    {
        public const string Outgrown = "LinearQuest_outgrown";

        /// <summary>Another task, and the level that finishes it as well.</summary>
        public const string OrLevel = "LinearQuest_or_level";
    }
}
