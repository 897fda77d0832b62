namespace Embermoor.Meta.Achievements;

/// <param name="AchieveName">As the player reads it.</param>
/// <param name="Level">The amount that this step asked for.</param>
public readonly record struct AchieveCompletedEvent(string AchieveName, long Level) : IEvent;
