using Embermoor.Core.Startup;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Meta.Shop;

/// <summary>There is no subscription to buy yet.</summary>
public sealed class SubscriptionStateManager(IStateProvider state, ILog log, EventManager eventManager)
    : Manager(state, log, eventManager), ISubscriptionRight
{
    public bool HasSubscription => false;
}
