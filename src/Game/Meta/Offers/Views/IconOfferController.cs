using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The HUD's button for the icon offer, with its countdown.</summary>
public sealed class IconOfferController : OpenBattleWindowButton
{
    [Content(Required = true)] private Image _back = null!;
    [Content(Required = true)] private Image _front = null!;
    [Content(Required = true)] private SceneObject _timerPlate = null!;
    [Content(Required = true)] private Label _timer = null!;

    private string? _offerId;
    private IDisposable? _countdown;

    protected override IWindowData WindowData => new StarterPackWindowData(_offerId!);

    private static OfferManager Offers => GameCore.Instance.OfferManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<ShowOfferIconEvent>(e => Show(e.OfferId));
        GameCore.Instance.EventManager.SubscribeTo<HideOfferIconEvent>(_ => Show(null));
        Show(Offers.TryGetIconOffer(out var offerId) ? offerId : null);
    }

    private static void SetPicture(Image image, string? name) => image.Picture = Content.Load<VectorImage>(name ?? "") ?? image.Picture;

    private void Show(string? offerId)
    {
        _offerId = offerId;
        _countdown?.Dispose();
        Object.SetHidden(this, offerId == null);
        if (offerId == null || !Offers.TryGetSpecialOfferConfig(offerId, out var special))
            return;

        SetPicture(_back, special.IconOfferBack);
        SetPicture(_front, special.IconOfferFront);
        _timerPlate.Active = Offers.IsTimerIconOffer(offerId);
        if (!_timerPlate.Active)
            return;

        _countdown = Every(1, ShowTimeLeft, Clock.Real);
        ShowTimeLeft();
    }

    private void ShowTimeLeft() => _timer.Text = $"{TimeSpan.FromMilliseconds(Offers.GetIconOfferTimer(_offerId!).Value):hh\\:mm\\:ss}";
}
