using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;

namespace Embermoor.Modes.Waves;

/// <summary>
/// Manages the fights against waves: the hero's progress, the rewards of the current fight, and the two offers at the wave gate.
/// </summary>
public sealed class MobsWavesManager(
    IStateProvider state, ILog log, EventManager eventManager, MobsWavesDataContainer definitions, LazyDependency<ItemsManager> items,
    LazyDependency<HeroesManager> heroes, LazyDependency<HeroesSkinsManager> skins, LazyDependency<RewardsManager> rewards,
    LazyDependency<BattleManager> battle)
    : StateManager<MobsWavesManagerState>(state, log, eventManager)
{
    private readonly Dictionary<string, int> _collectedReward = [];

    /// <summary>
    /// Rewards for the waves since the last checkpoint. They are kept after the hero's death, and paid when he next reaches a checkpoint.
    /// </summary>
    private Dictionary<string, int> _rewardForLastWavesGroup = [];

    public IReadOnlyList<MobsWaveData> WavesData => definitions.WavesData;
    public MobsWavesCommonData CommonData => definitions.CommonData;

    /// <summary>The rewards of all waves that were cleared in the current fight.</summary>
    public IReadOnlyDictionary<string, int> CollectedReward => _collectedReward;

    /// <summary>What the last checkpoint has paid.</summary>
    public IReadOnlyDictionary<string, int> PaidReward { get; private set; } = new Dictionary<string, int>();

    /// <summary>The level of the last group of waves that the player has completed.</summary>
    public int MaxAchievedLevel
    {
        get => _state.MaxAchievedLevel;
        set
        {
            _state.MaxAchievedLevel = value;
            Save();
        }
    }

    public IEnumerable<MobsWaveData> WavesLeft => WavesData.Where(wave => wave.Level > MaxAchievedLevel);

    public bool IsAlreadyPlayed() => _state.AlreadyPlayed;
    public bool IsLastTrySuccessful() => _state.LastResultSuccessful;
    public void SetLoseTry() => SetResult(false);
    public void SetSuccessTry() => SetResult(true);
    public bool AllWavesCompleted() => !WavesLeft.Any();

    /// <param name="neededLevel">The next level that opens a wave; the hero's own when there is none.</param>
    public bool IsEnoughCharacterLevelToNextWave(out int neededLevel)
    {
        var level = battle.Value!.Progression.Level;
        neededLevel = WavesData.Select(wave => wave.Level).Where(needed => needed > level).DefaultIfEmpty(level).Min();
        return WavesLeft.Any(wave => wave.Level <= level);
    }

    public float GetFormulaConst() => CommonData.FormulaConst;

    /// <summary>
    /// How many percent of other players the hero has beaten, as the result screen claims. Calculated from the number of waves alone.
    /// </summary>
    public int GetPlayerPercent(int completedWave) => (int)(Math.Clamp(completedWave / (GetFormulaConst() + WavesData.Count), 0, 1) * 100);

    public void AddReward(IReadOnlyDictionary<string, int> reward)
    {
        foreach (var (key, amount) in reward)
        {
            _collectedReward[key] = _collectedReward.GetValueOrDefault(key) + amount;
            _rewardForLastWavesGroup[key] = _rewardForLastWavesGroup.GetValueOrDefault(key) + amount;
        }
    }

    public void ResetCollectedReward() => _collectedReward.Clear();
    public void ResetWavesGroupLoot() => _rewardForLastWavesGroup = [];
    public Loot GetWavesGroupLoot() => GetLoot(_rewardForLastWavesGroup);
    public IReadOnlyDictionary<string, int> GetExtraReward() => new Dictionary<string, int>(_collectedReward);
    public Loot GetExtraLoot() => GetLoot(GetExtraReward());

    public static Loot GetLoot(IReadOnlyDictionary<string, int> reward)
    {
        var currencies = new CurrencyAmounts
        {
            [CurrencyType.Hard] = Amount(WaveRewardType.Hard),
            [CurrencyType.Soft] = Amount(WaveRewardType.Soft),
            [CurrencyType.HeroProgress] = Amount(WaveRewardType.Souls),
            [CurrencyType.Amethyst] = Amount(WaveRewardType.Amethyst),
        };
        return new Loot(Experience: 0, currencies, new Dictionary<string, int>());

        int Amount(WaveRewardType type) => reward.GetValueOrDefault(type.ToString());
    }

    /// <summary>Saves the progress together with the reward, since a completed group can't be played again.</summary>
    public void CompleteCheckpoint(int level) => StateProvider.SaveTogether(() =>
    {
        MaxAchievedLevel = level;
        SetSuccessTry();
        CollectDefaultReward();
    });

    /// <summary>Pays the rewards of all waves in the current fight once more, for watching an advert.</summary>
    public void CollectExtraReward() =>
        StateProvider.SaveTogether(() => battle.Value!.ApplyLoot(GetExtraLoot(), "mobs_wave_extra_reward", bossLoot: false));

    public (CurrencyType Currency, int Cost) GetLoserOfferData() => (CommonData.LoserOfferCurrency, CommonData.LoserOfferCost);
    public (CurrencyType Currency, int Cost) GetWinnerOfferData() => (CommonData.WinnerOfferCurrency, CommonData.WinnerOfferCost);
    public RewardItems ApplyLoserOfferReward() => ApplyOffer(CommonData.LoserOfferReward, "mobs_waves_loser_offer");
    public RewardItems ApplyWinnerOfferReward() => ApplyOffer(CommonData.WinnerOfferReward, "mobs_waves_winner_offer");

    public RewardItems GetRewardItems(IReadOnlyDictionary<string, int> reward) =>
        RewardItems.CreateRewardItems(items.Value!, reward, heroes.Value!.GetHeroesId(), skins.Value!.GetSkinsId());

    public void Cheat_SetMobsWaveFromLevel(int level) => MaxAchievedLevel = level;

    protected override void CreateNewState() => _state = new MobsWavesManagerState();

    private void CollectDefaultReward()
    {
        battle.Value!.ApplyLoot(GetWavesGroupLoot(), "mobs_wave_reward", bossLoot: false);
        PaidReward = _rewardForLastWavesGroup;
        ResetWavesGroupLoot();
    }

    private RewardItems ApplyOffer(IReadOnlyDictionary<string, int> content, string source)
    {
        var reward = GetRewardItems(content);
        rewards.Value!.ApplyReward(reward, source, RewardAcquiringSource.Free);
        return reward;
    }

    private void SetResult(bool isSuccess)
    {
        (_state.AlreadyPlayed, _state.LastResultSuccessful) = (true, isSuccess);
        Save();
    }
}

public sealed class MobsWavesManagerState : TrackingState
{
    public int MaxAchievedLevel { get; set; }
    public bool AlreadyPlayed { get; set; }
    public bool LastResultSuccessful { get; set; }
}
