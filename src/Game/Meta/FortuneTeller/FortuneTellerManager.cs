using Embermoor.Core.Balance;
using Embermoor.Core.Startup;

namespace Embermoor.Meta.FortuneTeller;

[SheetPageRef("FortuneTeller")]
public sealed class FortuneTellerData
{
    /// <summary>How many times a day the player can turn the fortune teller's special wheel, each time for an advert.</summary>
    [SheetColumnName("AD_Max_Special_Rewards")]
    public int ADMaxSpecialRewards { get; init; }
}

/// <summary>Counts how many times the player can still turn the fortune teller's special wheel today.</summary>
public sealed class FortuneTellerManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, TimeManager time)
    : StateManager<FortuneTellerState>(state, log, eventManager)
{
    public int ADSpecialRewards
    {
        get => _state.ADSpecialRewards;
        set
        {
            _state.ADSpecialRewards = Math.Clamp(value, 0, definitions.FortuneTeller.ADMaxSpecialRewards);
            Save();
        }
    }

    public bool CanShowSpecialWheel() => ADSpecialRewards > 0;

    public void ADSpecialRewardUse()
    {
        if (CanShowSpecialWheel())
            ADSpecialRewards--;
    }

    public override void Dispose() => time.DayRestored -= Refill;

    protected override void CreateNewState() => _state = new FortuneTellerState();

    protected override void OnStateLoaded()
    {
        time.DayRestored += Refill;
        if (stateJustCreated)
            Refill();
    }

    private void Refill() => ADSpecialRewards = definitions.FortuneTeller.ADMaxSpecialRewards;
}

public sealed class FortuneTellerState : TrackingState
{
    /// <summary>How many times the special wheel can still be turned today.</summary>
    public int ADSpecialRewards { get; set; }
}
