using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>The hero's health bar. Also shows the health as a number, and glows red when little is left.</summary>
public sealed class PlayerWorldHealthBar : WorldHealthBar
{
    private const float DangerousShare = 0.25f;
    private const double PulseSeconds = 0.35;

    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private Image _danger = null!;
    [Content] private Colour _dangerColor = Colour.White;

    protected override void OnCreated() => _danger.FadeTo(0.25f, PulseSeconds).From(1).Loop(Tween.Endless, LoopKind.PingPong);

    protected override void OnHpChanged()
    {
        base.OnHpChanged();
        Span<char> text = stackalloc char[16];
        Health.TryFormat(text, out var length, "0");
        _amount.SetText(text[..length]);

        var isInDanger = HealthBar.Fill < DangerousShare;
        _danger.Object.Active = isInDanger;
        _amount.Colour = isInDanger ? _dangerColor : Colour.White;
    }
}
