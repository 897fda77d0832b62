using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>Covers the screen during a purchase, with a text that slowly fades in and out.</summary>
public sealed class ProcessingLoaderController : Component
{
    private const double FadeSeconds = 0.6;

    [Content(Required = true)] private Label _text = null!;
    [Content(Required = true)] private Group _group = null!;

    private Tween? _fade, _pulse;

    protected override void OnCreated()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<ShowProcessingLoaderEvent>(OnShow);
        events.SubscribeTo<HideProcessingLoaderEvent>(OnHide);
        _group.Alpha = 0;
        Object.Active = false;
    }

    private void OnShow(ShowProcessingLoaderEvent e)
    {
        _text.Text = GameCore.Instance.Localization.GetTranslation(e.TextKey);
        _text.Alpha = 1;
        Object.Active = true;
        _pulse?.Stop();
        _pulse = new Sequence(this).AppendPause(1).Append(_text.FadeTo(0, FadeSeconds).Ease(Ease.QuadInOut))
            .AppendPause(0.5).Append(_text.FadeTo(1, FadeSeconds).Ease(Ease.QuadInOut)).Loop();
        Fade(1);
    }

    private void OnHide(HideProcessingLoaderEvent e)
    {
        // Otherwise the text lies across the window beneath while the cover fades.
        _pulse?.Stop();
        _text.Alpha = 0;

        // A purchase that was answered at once never faded the cover in. It has to be closed directly, or it would block the next click.
        if (_group.Alpha > 0)
            Fade(0).OnEnd(Close);
        else
            Close();
    }

    private void Close()
    {
        _fade?.Stop();
        Object.Active = false;
    }

    private Tween Fade(float alpha)
    {
        _fade?.Stop();
        return _fade = _group.FadeTo(alpha, FadeSeconds);
    }
}
