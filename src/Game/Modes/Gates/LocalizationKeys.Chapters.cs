namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Chapters
    {
        public const string CrossingNeedsBoots = "Crossing_needs_boots";
        public const string CrossingOpen = "Crossing_open";
        public const string FetchFailedTitle = "Chapter_fetch_failed_title";
        public const string FetchFailed = "Chapter_fetch_failed";

        public static string Name(string chapterId) => $"Name_{chapterId}";
    }
}
