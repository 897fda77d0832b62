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
    /// <summary>What a duel wins or loses, and one step of a rival's drift.</summary>
    public int RoundWinRating { get; init; }

    /// <summary>Rating from one reward to the next.</summary>
    public int RequirementOffset { get; init; }

    /// <summary>Factors on the strength of all later rivals.</summary>
    public float WinRateBalanceCoefficient { get; init; }
    public float LoseRateBalanceCoefficient { get; init; }

    /// <summary>A text key, since the player is addressed in his language.</summary>
    [SheetColumnName("PlayerNickName")]
    public required string PlayerNickname { get; init; }
}

[SheetPageRef("FakeLeaderboard")]
public sealed class FakeLeaderboardData : Entity
{
    public required string Nickname { get; init; }
    public int BaseRating { get; init; }

    /// <summary>The chance that a step of his drift goes up.</summary>
    public float WinRate { get; init; }
}

/// <summary>After so many seconds without an update, so many steps of drift are due.</summary>
[SheetPageRef("FakeLeaderboardUpdate")]
public sealed class FakeLeaderboardUpdateData : Entity
{
    public int SecondsAfterUpdate { get; init; }
    public int UpdateCount { get; init; }
}

/// <summary>What each reward holds from this rating on.</summary>
[SheetPageRef("RatingReward")]
public sealed class RatingRewardData : Entity
{
    public int Rating { get; init; }
    public required IReadOnlyDictionary<string, int> Reward { get; init; }
}

/// <summary>A kind of rival. Its multipliers are of the hero's own health and damage.</summary>
[SheetPageRef("FakePlayer")]
public sealed class FakePlayerData : Entity
{
    /// <summary>Its enemy id.</summary>
    public required string AssetName { get; init; }
    public float HealthMultiplier { get; init; }
    public float DamageMultiplier { get; init; }
    public float MaxRandomOffset { get; init; }
}
