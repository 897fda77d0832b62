using Embermoor.Meta.Offers;

namespace Embermoor.Meta.Shop;

public sealed partial class ShopManager
{
    public bool IsOfferWithTimer(string offerId) => OfferPackSystem.TryGetData(offerId, out var offer) && offer.Time > 0;

    /// <summary>Starts the time for which an offer pack is on sale. A timer that runs or has run out starts again.</summary>
    public void StartOfferTimer(string offerId)
    {
        _state.OfferPackTimerData[offerId] = new OfferPackTimerData { StartTime = time.GetTimestamp() };
        _state.ExpiredOffers.Remove(offerId);
        _state.NeedsToShowStarterPack = true;
        Save();
    }

    /// <summary>How long the offer pack is still on sale. Zero if its timer was never started, negative when the sale is over.</summary>
    public TimeSpan GetLeftTime(OfferPackData data) => _state.OfferPackTimerData.TryGetValue(data.ID, out var timer)
        ? TimeSpan.FromMilliseconds((timer.StartTime + Timestamp.FromSeconds(data.Time)).Value - Now)
        : TimeSpan.Zero;

    public bool IsEnableOffer(OfferPackData data, bool checkTime, bool checkPurchaseCount)
    {
        if (checkPurchaseCount && PurchasesCount(data) > 0)
            return false;

        if (data.Parameters.Keys.Any(id => heroes.Value!.GetHeroState(id) is { IsBought: true }))
            return false;

        return !checkTime || data.Time < 1 || (!_state.ExpiredOffers.Contains(data.ID) && GetLeftTime(data) > TimeSpan.Zero);
    }

    public void StarterPackShowed()
    {
        _state.NeedsToShowStarterPack = false;
        Save();
    }

    public void OfferShowed(string? offerId)
    {
        if (offerId != null && _state.ShowedOffers.Add(offerId))
            Save();
    }

    public void Tick(Timestamp now)
    {
        var timers = _state.OfferPackTimerData;
        for (var i = timers.Count - 1; i >= 0; i--)
        {
            var id = timers.GetAt(i).Key;
            if (!OfferPackSystem.TryGetData(id, out var offer))
            {
                timers.RemoveAt(i);
            }
            else if (!_state.ExpiredOffers.Contains(id) && GetLeftTime(offer) < TimeSpan.Zero)
            {
                _state.ExpiredOffers.Add(id);
                PushEvent(new OfferTimeIsOverEvent(offer));
            }
        }
    }
}
