using Embermoor.Core.Startup;

namespace Embermoor.Services.Platform;

/// <summary>Leads players to the page where they can rate the game.</summary>
public sealed class RateUsManager(IStateProvider state, ILog log, EventManager eventManager, MainConfig config) : Manager(state, log, eventManager)
{
    /// <summary>Empty without a store.</summary>
    public string StoreUrl { get; private set; } = "";

    public void SetStoreId(string storeId)
    {
        try
        {
            StoreUrl = string.Format(config.StoreUrl?.UrlFormat ?? "", storeId);
        }
        catch (FormatException error)
        {
            Debug.LogError($"The game goes on without a store link: {error.Message}");
        }
    }
}
