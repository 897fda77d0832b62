using Embermoor.Core.Startup;

namespace Embermoor.Services.Monetisation;

/// <summary>Sells for real money, where there is a store.</summary>
public sealed class IAPManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    /// <summary>Tells the id of the product that was paid for. Without a store that never happens.</summary>
    public event Action<string> OnPurchaseSucceed
    {
        add { }
        remove { }
    }

    public Task PostInit() => Task.CompletedTask;
}
