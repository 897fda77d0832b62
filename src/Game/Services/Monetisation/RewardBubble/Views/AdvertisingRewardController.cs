using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Windows;

namespace Embermoor.Services.Monetisation.RewardBubble.Views;

/// <summary>The bubble with an offer on the HUD, which has a bar for the remaining time. A click opens the reward's window.</summary>
public sealed class AdvertisingRewardController : OpenBattleWindowButton, IPointerDown, IPointerUp
{
    [Content(Required = true)] private Rectangle _bouncingPart = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private Rectangle _bar = null!;
    [Content] private float _bounceScale = 1.12f;
    [Content] private float _bounceSeconds = 0.6f;
    [Content] private float _swayDegrees = 7;

    private AdvertisementRewardWindowData _offer = null!;
    private Tween? _bounce, _sway, _countdown;

    public bool IsShowed => Object.Active;

    protected override IWindowData WindowData => _offer;

    /// <param name="multiplier">Multiplies the amount in the reward's window, but not the one on the bubble.</param>
    public void Show(int seconds, TypeReward type, long amount, int multiplier)
    {
        _offer = new AdvertisementRewardWindowData(type, amount * multiplier);
        _icon.Picture = _offer.ToEntry()?.Icon;
        _amount.Text = CurrencyManager.ConvertCurrency(amount);
        Object.Active = true;
        _countdown?.Stop();
        _countdown = _bar.AnchorMaxTo(Vector2.UnitY, seconds).From(Vector2.One).Ease(Ease.Linear);
    }

    public void Hide()
    {
        _countdown?.Stop();
        Object.Active = false;
    }

    void IPointerDown.OnPointerDown(PointerEvent pointer) => Rest();
    void IPointerUp.OnPointerUp(PointerEvent pointer) => Bounce();

    protected override void OnEnabled() => Bounce();
    protected override void OnDisabled() => Rest();

    protected override void ButtonPressed()
    {
        base.ButtonPressed();
        Hide();
    }

    private void Bounce()
    {
        Rest();
        if (!IsLive)
            return;

        var tilt = new Vector3(0, 0, _swayDegrees);
        _bounce = _bouncingPart.ScaleTo(_bounceScale, _bounceSeconds).Ease(Ease.SineInOut).Loop(kind: LoopKind.PingPong);
        _sway = _bouncingPart.SpinTo(tilt, 1.5 * _bounceSeconds).From(-tilt).Ease(Ease.SineInOut).Loop(kind: LoopKind.PingPong);
    }

    private void Rest()
    {
        _bounce?.Stop();
        _sway?.Stop();
        (_bouncingPart.LocalScale, _bouncingPart.LocalRotation) = (Vector3.One, Quaternion.Identity);
    }
}
