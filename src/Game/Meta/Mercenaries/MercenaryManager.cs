using Embermoor.Core.Startup;

namespace Embermoor.Meta.Mercenaries;

/// <summary>The mercenaries, who earn also while the player is away.</summary>
public sealed class MercenaryManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    /// <summary>Nobody has been hired yet, so there is nothing to pay.</summary>
    public void CalculateOfflineReward() { }
}
