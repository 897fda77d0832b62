using Embermoor.Core.Startup;
using Embermoor.Meta.Economy.Rewards;
using Newtonsoft.Json;

namespace Embermoor.Meta.Account;

/// <summary>The account gathers experience. Its levels are still to come.</summary>
[SetupOrder(9998)]
public sealed class AccountManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<AccountState>(state, log, eventManager)
{
    public int ReachedLevel => 1;
    public float Experience => _state.ProgressionState.Experience;

    public void ApplyReward(RewardItems reward)
    {
        if (reward.Experience > 0)
            AddExperience(reward.Experience);
    }

    public void AddExperience(float amount)
    {
        _state.ProgressionState.Experience += amount;
        Save();
    }

    protected override void CreateNewState()
    {
        _state = new AccountState();
        MarkStateChanged();
    }
}

public sealed class AccountState : TrackingState
{
    public AccountProgressionState ProgressionState { get; } = new();
}

public sealed class AccountProgressionState
{
    [JsonProperty("experience")]
    public float Experience { get; set; }
}
