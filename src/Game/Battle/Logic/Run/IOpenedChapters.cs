namespace Embermoor.Battle.Logic.Run;

/// <summary>How far the player has come in the world.</summary>
public interface IOpenedChapters
{
    bool IsChapterLocked(string chapterId);
    int GetChapterCompletedStages(string chapterId);
}
