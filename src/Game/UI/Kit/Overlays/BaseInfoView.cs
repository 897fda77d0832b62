using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

public sealed class BaseInfoView : Component
{
    private const double AnimationDuration = 0.2;

    [Content(Required = true)] private Label _textHeader = null!;
    [Content(Required = true)] private Label _textInfo = null!;

    private Tween? _tween;
    private bool _isShown;

    public void Set(string name, string info) => (_textHeader.Text, _textInfo.Text) = (name, info);

    public void Show()
    {
        if (_isShown)
            return;

        Object.Active = true;
        Turn(true).From(0f).OnEnd(() => ShowTexts(true));
    }

    public void Hide()
    {
        if (_isShown)
            Turn(false).OnEnd(() => Object.Active = false);
    }

    /// <summary>Scales the bubble up or down. The texts are hidden until it has its full size.</summary>
    private Tween Turn(bool shown)
    {
        _isShown = shown;
        ShowTexts(false);
        _tween?.Stop();
        return _tween = Transform.ScaleTo(shown ? 1 : 0, AnimationDuration);
    }

    private void ShowTexts(bool shown) => _textHeader.Alpha = _textInfo.Alpha = shown ? 1 : 0;
}
