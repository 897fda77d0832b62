using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Counts the seconds until the ultimate is ready, while a circular bar fills.</summary>
public sealed class UltimateCooldown : Component
{
    [Content(Required = true)] private SceneObject _root = null!;
    [Content(Required = true)] private Image _image = null!;
    [Content(Required = true)] private Image _charge = null!;
    [Content(Required = true)] private Label _text = null!;

    private int _shown;
    private Tween? _countdown;

    public void Show(TimeSpan cooldown)
    {
        var total = (float)cooldown.TotalSeconds;
        var remaining = total;
        _root.Active = true;
        Set(remaining, total);
        _countdown?.Stop();
        _countdown = Tweens.Change(() => remaining, value => Set(remaining = value, total), 0, total, this)
            .Ease(Ease.Linear).On(Clock.Real).OnEnd(Hide);
    }

    protected override void OnCreated() => Hide();

    private void Set(float remaining, float total)
    {
        _image.Fill = remaining / total;
        _charge.Fill = 1 - remaining / total;
        var seconds = (int)MathF.Ceiling(remaining);
        if (seconds == _shown)
            return;

        _shown = seconds;
        _text.Text = seconds.ToString(null as IFormatProvider);
    }

    private void Hide() => (_root.Active, _charge.Fill) = (false, 1);
}
