using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy.Rewards;

namespace Embermoor.Modes.Arena;

/// <summary>Manages the player's rating in the arena, the rewards for it, and the strength of his next rival.</summary>
public sealed class FakeMultiplayerManager(
    IStateProvider state, ILog log, EventManager eventManager, MultiplayerDataContainer definitions, RewardsManager rewards,
    CharacteristicsManager characteristics, RandomSource random)
    : StateManager<FakeMultiplayerState>(state, log, eventManager)
{
    public const string FakeMultiplayerReward = "FakeMultiplayerReward";

    public FakeMultiplayerCommonData CommonData => definitions.CommonData;

    public int PlayerRating
    {
        get => _state.Rating;
        set
        {
            _state.Rating = value;
            Save();
        }
    }

    public int NextRewardRequirement
    {
        get => _state.NextRewardRequirement;
        set
        {
            _state.NextRewardRequirement = value;
            Save();
        }
    }

    /// <summary>What a defeat would cost now. The rating never falls below 0.</summary>
    public int RatingAtStake => Math.Min(CommonData.RoundWinRating, PlayerRating);

    /// <summary>Multiplier for the strength of the arena's rivals. A win raises it, a loss lowers it.</summary>
    public float WinRateBalanceCoefficient => _state.WinRateBalanceCoefficient;

    // A rival's strength is based on the hero's stats at the end of his last duel.
    public float HealthCharacteristic => _state.LastPlayerHealthCharacteristic;
    public float DamageCharacteristic => _state.LastPlayerDamageCharacteristic * characteristics.ItemDamageModifier;

    /// <summary>
    /// The next reward for the player's arena rating. What it contains depends on the rating when it is taken, which may be above the
    /// required one.
    /// </summary>
    public RewardItems GetNextReward() => rewards.ConvertToReward(
        (definitions.RatingRewards.LastOrDefault(row => row.Rating <= Math.Max(PlayerRating, NextRewardRequirement))
            ?? definitions.RatingRewards[0]).Reward);

    public void PlayerWin() => CountDuel(CommonData.RoundWinRating, CommonData.WinRateBalanceCoefficient);
    public void PlayerLost() => CountDuel(-CommonData.RoundWinRating, CommonData.LoseRateBalanceCoefficient);

    public void UpdateCharacteristics()
    {
        _state.LastPlayerHealthCharacteristic = characteristics.HpBase;
        _state.LastPlayerDamageCharacteristic = characteristics.DamageBase;
        Save();
    }

    public bool HasCompletedRewardRequirements() => PlayerRating >= NextRewardRequirement;

    /// <summary>
    /// Pays the next reward for the arena rating if that is high enough. Pays only one reward per call, even if several are due.
    /// </summary>
    public bool TryGetReward()
    {
        if (!HasCompletedRewardRequirements())
            return false;

        var reward = GetNextReward();
        StateProvider.SaveTogether(() =>
        {
            PushEvent(new ArenaRewardReceivedEvent(NextRewardRequirement));
            NextRewardRequirement += CommonData.RequirementOffset;
            rewards.ApplyReward(reward, FakeMultiplayerReward, RewardAcquiringSource.Free);
        });
        PushEvent(new RewardPopupEvent(reward));
        return true;
    }

    public FakePlayerData GetRandomFakePlayerData() => definitions.FakePlayersData[random.Next(definitions.FakePlayersData.Count)];

    /// <summary>
    /// A random factor for a rival's strength, between 1 minus and 1 plus the rival's <see cref="FakePlayerData.MaxRandomOffset"/>.
    /// </summary>
    public float DrawRandomMultiplier(FakePlayerData rival) => 1 + (2 * random.NextSingle() - 1) * rival.MaxRandomOffset;

    protected override void CreateNewState() =>
        _state = new FakeMultiplayerState { NextRewardRequirement = definitions.RatingRewards.Min(row => row.Rating) };

    private void CountDuel(int ratingChange, float balanceFactor)
    {
        _state.WinRateBalanceCoefficient *= balanceFactor;
        PlayerRating = Math.Max(0, PlayerRating + ratingChange);
    }
}

public sealed class FakeMultiplayerState : TrackingState
{
    public int Rating { get; set; }
    public int NextRewardRequirement { get; set; }
    public float WinRateBalanceCoefficient { get; set; } = 1;
    public float LastPlayerHealthCharacteristic { get; set; } = 600;
    public float LastPlayerDamageCharacteristic { get; set; } = 200;
}
