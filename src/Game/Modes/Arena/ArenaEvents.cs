namespace Embermoor.Modes.Arena;

public readonly record struct ArenaFightEndedEvent(bool HasPlayerWin, string AssetName) : IEvent;

/// <param name="LeaderboardPlace">From 0.</param>
public readonly record struct ArenaLeaderboardStatusEvent(int Rating, int LeaderboardPlace) : IEvent;

public readonly record struct ArenaRewardReceivedEvent(int RatingOfReward) : IEvent;
