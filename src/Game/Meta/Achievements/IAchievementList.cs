using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>A list of achievements or of an event's challenges, as its view needs it.</summary>
public interface IAchievementList
{
    IReadOnlyList<AchievementHolder> GetAchievementsProgress();
    int GetCurrentStatisticAmount(GameStatistics statistic, IReadOnlyList<string>? parameters);

    /// <summary>The key of the description text, which has a placeholder for the required amount.</summary>
    string GetDescriptionKey(AchievementHolder holder);

    bool CanClaim(AchievementHolder holder);

    /// <param name="description">The translated description, for the event that reports the claim.</param>
    bool TryClaim(AchievementHolder holder, string description);
}
