using Embermoor.Core.Startup;

namespace Embermoor.Meta.BattlePass;

/// <summary>There is no season yet, and so no pass.</summary>
public sealed class BattlePassManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    public bool HasBoughtBattlePass => false;

    /// <summary>The pass lets the engineer's gift come without an advert.</summary>
    public bool IsBattleMasterAdsDisabled() => false;
}
