using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The window of a single offer pack; despite its name, of any pack. Closing it without a purchase counts as a refusal.</summary>
public sealed class StarterPackWindow : FramedWindow<StarterPackWindowData>
{
    /// <summary>
    /// The id that is saved in <see cref="ShopState.ShowedOffers"/> when this window has opened. It is the same for all offers.
    /// </summary>
    private const string StarterOfferId = "offer_beginners_pack_1";

    [Content(Required = true)] private OfferView _card = null!;
    [Content(Required = true)] private Image _glow = null!;
    [Content(Required = true)] private SceneObject _staysInShop = null!;
    [Content(Required = true)] private StarterPackCloseConfirm _closeConfirm = null!;

    private static GameCore Game => GameCore.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _closeConfirm.OnYesClickAction += Refuse;
        Game.EventManager.SubscribeTo<OfferBoughtEvent>(e => HideIfShown(e.Data));
        Game.EventManager.SubscribeTo<OfferTimeIsOverEvent>(e => HideIfShown(e.Data));
    }

    protected override void Refresh()
    {
        var offerId = WindowData!.SwappedOfferName;
        _card.Show(Game.ShopManager.OfferPackSystem.GetData(offerId));
        _glow.Colour = _card.Look.GlowColor;
        _staysInShop.Active = Game.OfferManager.TryGetSpecialOfferConfig(offerId, out var special) && !special.OnlyNow;
    }

    protected override void FinalizeShowing()
    {
        base.FinalizeShowing();
        Game.ShopManager.StarterPackShowed();
        Game.ShopManager.OfferShowed(StarterOfferId);
        Game.EventManager.PushEvent(new OfferWindowShowedEvent(_card.Data.ID));
    }

    protected override void OnCloseRequested()
    {
        if (_staysInShop.Active || (Game.OfferManager.TryGetIconOffer(out var onHud) && onHud == _card.Data.ID))
            Refuse();
        else
            _closeConfirm.ShowRequest();
    }

    private void Refuse()
    {
        Game.EventManager.PushEvent(new DiscardOfferEvent(_card.Data.ID));
        HideRequest();
    }

    private void HideIfShown(OfferPackData pack)
    {
        if (pack.ID == WindowData?.SwappedOfferName)
            HideRequest();
    }
}
