using Embermoor.Core.Startup;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Meta.Shop;

/// <summary>Remembers a subscription that the store has delivered. No window sells one yet, and it pays no daily reward.</summary>
public sealed class SubscriptionStateManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<SubscriptionState>(state, log, eventManager), ISubscriptionRight
{
    public bool HasSubscription => _state.HasSubscription;

    public void ApplyPostponedPurchase(SubscriptionData plan)
    {
        _state.HasSubscription = true;
        Save();
    }

    protected override void CreateNewState() => _state = new SubscriptionState();
}

public sealed class SubscriptionState : TrackingState
{
    public bool HasSubscription { get; set; }
}
