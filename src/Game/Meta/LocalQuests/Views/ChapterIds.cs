using Embermoor.Core.Startup;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>Lets one template serve all chapters: "giver_c{c}" is "giver_c2" in the second.</summary>
internal static class ChapterIds
{
    public static string Resolve(string id) => id.Replace("{c}", $"{GameCore.Instance.ChaptersManager.CurrentChapterNumber}");
}
