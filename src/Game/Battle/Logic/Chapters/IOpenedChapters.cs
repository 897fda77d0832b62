namespace Embermoor.Battle.Logic.Chapters;

/// <summary>Tells which chapters are open, and how many stages of them the player has completed.</summary>
public interface IOpenedChapters
{
    bool IsChapterLocked(string chapterId);
    int GetChapterCompletedStages(string chapterId);
}
