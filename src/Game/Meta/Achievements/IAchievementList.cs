using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>Achievements, or the challenges of an event, as a list on the screen needs them.</summary>
public interface IAchievementList
{
    IReadOnlyList<AchievementHolder> GetAchievementsProgress();
    int GetCurrentStatisticAmount(GameStatistics statistic, IReadOnlyList<string>? parameters);

    /// <summary>Of a text with a place for the required amount.</summary>
    string GetDescriptionKey(AchievementHolder holder);

    bool CanClaim(AchievementHolder holder);

    /// <param name="description">As the player reads it, for the report.</param>
    bool TryClaim(AchievementHolder holder, string description);
}
