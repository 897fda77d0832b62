using Embermoor.Core.Collections;
using Embermoor.Core.Startup;

namespace Embermoor.Meta.Shop.Badges;

/// <summary>Holds the combined state of the badges inside the shop, for the badge on the shop's button.</summary>
public sealed class ShopViewManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    public ObservableVariable<bool> HasAnyNotificationEnabled { get; } = new();
    public ObservableVariable<bool> HasRedNotifications { get; } = new();
}
