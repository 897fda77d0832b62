using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop;
using Newtonsoft.Json;

namespace Embermoor.Meta.Account;

/// <summary>Manages the account level, which rises with the experience from rewards. Each new level pays gold.</summary>
[SetupOrder(9998)]
public sealed class AccountManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, CurrencyManager wallet, BattlePassManager battlePass,
    ShopManager shop)
    : StateManager<AccountState>(state, log, eventManager)
{
    public event Action<int>? OnLevelChanged;
    public event Action<float>? OnExperienceChanged;

    public AccountProgression Progression { get; private set; } = null!;

    public int ReachedLevel => Progression.Level;
    public float Experience => Progression.Experience;
    public float ProgressToNextLevelNormalized => Progression.ExperienceToNextLevelNormalized;

    /// <summary>
    /// The saved measure of the player's progress: account experience plus the number of store purchases. The game doesn't read it.
    /// </summary>
    public float ProgressValue => _state.ProgressValue;

    public int GetHardCurrencyRewardForLevel(int level) => Progression.GetHardCurrencyRewardForLevel(level);

    public void ApplyReward(RewardItems? reward)
    {
        if (reward is not { Experience: > 0 })
            return;

        var level = ReachedLevel;
        AddExperience(reward.Experience);
        while (level < ReachedLevel)
            reward.LevelUpGold += GetHardCurrencyRewardForLevel(++level);
    }

    /// <summary>What an amount of experience brings the player now: the premium pass raises it.</summary>
    public float GetGain(float amount)
    {
        battlePass.FeaturesContainer.TryGetAccountExperienceIncreaseProb(out var bonus);
        return amount + bonus * amount;
    }

    public void AddExperience(float amount)
    {
        Progression.AddExperience(GetGain(amount));
        Save();
    }

    public override void Dispose() => shop.OnPurchased -= UpdateProgressValue;

    protected override void OnSetup() => shop.OnPurchased += UpdateProgressValue;

    protected override void CreateNewState()
    {
        _state = new AccountState();
        MarkStateChanged();
    }

    protected override void OnStateLoaded()
    {
        Progression = new AccountProgression(definitions.AccountProgression, _state.ProgressionState);
        Progression.OnLevelUp += ApplyLevelUpReward;
        Progression.OnExperienceChanged += experience =>
        {
            UpdateProgressValue();
            OnExperienceChanged?.Invoke(experience);
        };
    }

    private void ApplyLevelUpReward(int level)
    {
        wallet.AddCurrencyAmount(CurrencyType.Hard, GetHardCurrencyRewardForLevel(level), new CurrencyChanged("level_up"));
        StateProvider.KeepChangesTogether();
        Save();
        OnLevelChanged?.Invoke(level);
    }

    private void UpdateProgressValue()
    {
        _state.ProgressValue = Experience + shop.TotalPurchasesCount;
        Save();
    }
}

public sealed class AccountState : TrackingState
{
    public AccountProgressionState ProgressionState { get; } = new();
    public float ProgressValue { get; set; }
}

public sealed class AccountProgressionState
{
    [JsonProperty("experience")]
    public float Experience { get; set; }
}
