using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Modes.Arena;

public sealed class MultiplayerDataContainer : IDefinition
{
    public required FakeMultiplayerCommonData CommonData { get; init; }

    [JsonProperty("fakeLeaderboardData")]
    public required IReadOnlyList<FakeLeaderboardData> FakeLeaderboardPlayers { get; init; }
    public required IReadOnlyList<FakeLeaderboardUpdateData> FakeLeaderboardUpdateData { get; init; }
    public required EntityLookup<RatingRewardData> RatingRewards { get; init; }
    public required IReadOnlyList<FakePlayerData> FakePlayersData { get; init; }
}

[SheetPageRef("Common")]
public sealed class FakeMultiplayerCommonData : Entity
{
    /// <summary>The rating points that the player wins or loses in a duel. The rivals' ratings also change in steps of this size.</summary>
    public int RoundWinRating { get; init; }

    /// <summary>The rating points from one arena reward to the next.</summary>
    public int RequirementOffset { get; init; }

    /// <summary>Factor by which each win changes the strength of all later rivals.</summary>
    public float WinRateBalanceCoefficient { get; init; }

    /// <summary>Factor by which each loss changes the strength of all later rivals.</summary>
    public float LoseRateBalanceCoefficient { get; init; }

    /// <summary>The text key for "You" in the leaderboard.</summary>
    [SheetColumnName("PlayerNickName")]
    public required string PlayerNickname { get; init; }
}

[SheetPageRef("FakeLeaderboard")]
public sealed class FakeLeaderboardData : Entity
{
    public required string Nickname { get; init; }
    public int BaseRating { get; init; }

    /// <summary>The chance, from 0 to 1, that a change of the rival's rating goes up.</summary>
    public float WinRate { get; init; }
}

/// <summary>How many random changes the rivals' ratings get when a certain time has passed since the last update.</summary>
[SheetPageRef("FakeLeaderboardUpdate")]
public sealed class FakeLeaderboardUpdateData : Entity
{
    public int SecondsAfterUpdate { get; init; }
    public int UpdateCount { get; init; }
}

/// <summary>What an arena reward contains for a player who has at least the given <see cref="Rating"/>.</summary>
[SheetPageRef("RatingReward")]
public sealed class RatingRewardData : Entity
{
    public int Rating { get; init; }
    public required IReadOnlyDictionary<string, int> Reward { get; init; }
}

/// <summary>A type of rival. Its multipliers are applied to the hero's health and damage, which gives those of the rival.</summary>
[SheetPageRef("FakePlayer")]
public sealed class FakePlayerData : Entity
{
    /// <summary>The id of the enemy template.</summary>
    public required string AssetName { get; init; }
    public float HealthMultiplier { get; init; }
    public float DamageMultiplier { get; init; }
    public float MaxRandomOffset { get; init; }
}
