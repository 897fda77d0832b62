namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class LocalQuests
    {
        public const string Countdown = "LocalQuest_countdown";
        public const string FromLevel = "LocalQuest_from_level";
        public const string Count = "LocalQuest_count";
        public const string Attackers = "LocalQuest_attackers";
        public const string NoneLeft = "LocalQuest_none_left";
        public const string Thanks = "LocalQuest_thanks";

        /// <summary>Returns the text that sends the hero back to a sender, such as "giver_c1" or "scout_c1".</summary>
        public static string BackTo(string sender) => $"LocalQuest_back_to_{sender[..sender.IndexOf('_', StringComparison.Ordinal)]}";
    }
}
