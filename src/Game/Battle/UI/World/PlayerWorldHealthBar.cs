using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>
/// The hero's health bar. Also shows the health as a number, and glows red when little is left. The number has a colour of its own while the
/// ultimate lends him health, or its end would look like a wound.
/// </summary>
public sealed class PlayerWorldHealthBar : WorldHealthBar
{
    private const float DangerousShare = 0.25f;
    private const double PulseSeconds = 0.35;

    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private Image _danger = null!;
    [Content] private Colour _dangerColor = Colour.White;
    [Content] private Colour _ultimateColor = Colour.White;

    private bool _isUltimate;

    protected override void OnCreated()
    {
        _danger.FadeTo(0.25f, PulseSeconds).From(1).Loop(Tween.Endless, LoopKind.PingPong);
        GameCore.Instance.EventManager.SubscribeTo<StartUltimateAbility>(OnUltimateStarted);
        GameCore.Instance.EventManager.SubscribeTo<StopUltimateAbility>(OnUltimateEnded);
    }

    protected override void OnHpChanged()
    {
        base.OnHpChanged();
        Span<char> text = stackalloc char[16];
        Health.TryFormat(text, out var length, "0");
        _amount.SetText(text[..length]);
        ShowColour();
    }

    private void OnUltimateStarted(StartUltimateAbility e)
    {
        _isUltimate = true;
        ShowColour();
    }

    private void OnUltimateEnded(StopUltimateAbility e)
    {
        _isUltimate = false;
        ShowColour();
    }

    private void ShowColour()
    {
        var isInDanger = HealthBar.Fill < DangerousShare;
        _danger.Object.Active = isInDanger;
        _amount.Colour = isInDanger ? _dangerColor : _isUltimate ? _ultimateColor : Colour.White;
    }
}
