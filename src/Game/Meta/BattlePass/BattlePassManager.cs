using Embermoor.Core.Startup;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Meta.BattlePass;

/// <summary>There is no season yet, and so no pass.</summary>
public sealed class BattlePassManager(IStateProvider state, ILog log, EventManager eventManager)
    : Manager(state, log, eventManager), IBattlePassRight
{
    public bool HasBoughtBattlePass => false;

    /// <summary>The pass lets the engineer's gift come without an advert.</summary>
    public bool IsBattleMasterAdsDisabled() => false;
}
