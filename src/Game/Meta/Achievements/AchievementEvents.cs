namespace Embermoor.Meta.Achievements;

/// <param name="AchieveName">The translated description of the achievement.</param>
/// <param name="Level">The required amount of the claimed tier.</param>
public readonly record struct AchieveCompletedEvent(string AchieveName, long Level) : IEvent;
