using Embermoor.Core.Startup;

namespace Embermoor.Services.Monetisation;

/// <summary>There are no adverts yet.</summary>
public sealed class AdvertisementManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    /// <summary>How many upgrades adverts may still pay for today.</summary>
    public int CountAvailableAdsUpgrade => 0;

    /// <summary>None is ever due.</summary>
    public void TryToShowAppOpenAd() { }
}
