namespace Embermoor.Battle.Logic.Chapters;

/// <summary>How far the player has come in the world.</summary>
public interface IOpenedChapters
{
    bool IsChapterLocked(string chapterId);
    int GetChapterCompletedStages(string chapterId);
}
