using System.Diagnostics.CodeAnalysis;

namespace Embermoor.Meta.Offers;

// The one offer that has an icon on the HUD.
public sealed partial class OfferManager
{
    public bool TryGetIconOffer([NotNullWhen(true)] out string? offerId) => (offerId = _state.ActiveIconOffer?.Id) != null;

    public bool IsTimerIconOffer(string offerId) => TryGetSpecialOfferConfig(offerId, out var special) && special.IconOfferTimer > 0;

    /// <summary>
    /// The time until the offer's icon disappears from the HUD; negative when it is over. Throws unless this offer has the icon.
    /// </summary>
    public Timestamp GetIconOfferTimer(string offerId) => _state.ActiveIconOffer?.Id == offerId && GetIconEnd(offerId) is { } end
        ? end - time.GetTimestamp()
        : throw new InvalidOperationException($"Error on get timer for {offerId} timer");

    public void TryHideSpecialIconOffer(string offerId)
    {
        if (_state.ActiveIconOffer?.Id != offerId)
            return;

        _state.ActiveIconOffer = null;
        Save();
        PushEvent(new HideOfferIconEvent(offerId));
    }

    public void Tick(Timestamp now)
    {
        // An icon whose offer has left the definitions goes as well.
        if (!TryGetIconOffer(out var offerId) || (GetIconEnd(offerId) is { } end && (now < end || !IsTimerIconOffer(offerId))))
            return;

        TryHideSpecialIconOffer(offerId);
        DiscardOffer(offerId);
    }

    private Timestamp? GetIconEnd(string offerId) => TryGetSpecialOfferConfig(offerId, out var special) && Find(offerId) is { } offer
        ? offer.ShowTime + Timestamp.FromSeconds(special.IconOfferTimer)
        : null;

    private void ShowIcon(string offerId)
    {
        if (!TryGetSpecialOfferConfig(offerId, out var special) || !special.IsIconOffer)
            return;

        _state.ActiveIconOffer = new SpecialIconOffer(offerId);
        PushEvent(new ShowOfferIconEvent(offerId, special.IconOfferTimer > 0));
    }
}
