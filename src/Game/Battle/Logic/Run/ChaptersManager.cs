using Embermoor.Core.Loading;
using Embermoor.Core.Startup;

namespace Embermoor.Battle.Logic.Run;

/// <summary>Knows the order of the chapters and which one the player is in.</summary>
[SetupOrder(9999)]
public sealed class ChaptersManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<ChaptersManagerState>(state, log, eventManager)
{
    private static OrderedDictionary<string, string> Chapters => ConstDefaults.SceneName.ChapterNames;

    public string CurrentChapter => _state.SelectedChapterByMode[_state.SelectedMode];

    public string GetPreviousChapter() => Chapters.GetAt(Math.Max(0, Chapters.IndexOf(CurrentChapter) - 1)).Key;
    public string GetNextChapter() => Chapters.GetAt(Math.Min(Chapters.Count - 1, Chapters.IndexOf(CurrentChapter) + 1)).Key;

    public void SelectChapter(string chapterId)
    {
        _state.SelectedChapterByMode[ChapterKind.Normal] = chapterId;
        Save();
        PushEvent(new ChapterChangedEvent(chapterId));
    }

    public override void Dispose() { }

    protected override void CreateNewState() => _state = new ChaptersManagerState();
}

public sealed class ChaptersManagerState : TrackingState
{
    public Dictionary<ChapterKind, string> SelectedChapterByMode { get; set; } = new() { [ChapterKind.Normal] = "chapter_1" };
    public ChapterKind SelectedMode { get; set; }
}
