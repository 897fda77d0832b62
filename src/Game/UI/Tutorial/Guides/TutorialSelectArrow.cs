using System.Numerics;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>
/// A glow round a widget, an arrow and the guide's words. In a window both stand on the side where the screen has more room. On the HUD the
/// words have a fixed place below the hero.
/// </summary>
public sealed class TutorialSelectArrow : TutorialOverlay, ILateUpdate
{
    private const float Duration = 0.9f, Travel = 30, Gap = 174, BottomMargin = 24;

    /// <summary>The purses lie there, on the HUD and in windows.</summary>
    private const float TopMargin = 126;

    [Content(Required = true)] private Rectangle _arrowHolder = null!;
    [Content(Required = true)] private Rectangle _rectArrow = null!;
    [Content(Required = true)] private Rectangle _speech = null!;
    [Content(Required = true)] private LocalizationText _words = null!;

    /// <summary>For a widget that has something worth seeing beside it. The words also go there when the side has no room.</summary>
    [Content] private bool _speaksBelow = false;

    private Tween? _bob;
    private bool _isOnHud;

    /// <summary>"{0}" in the text is the key that presses the widget.</summary>
    public void Say(string textKey)
    {
        _speech.Object.Active = textKey.Length > 0;
        if (textKey.Length == 0)
            return;

        _words.ChangeLocalizationKey(textKey);
        if (GetInParents<Hotkey>() is { } hotkey)
            _words.SetLocalizationArgs(hotkey.KeyName);
    }

    public void PlayAnimation() => _bob = _rectArrow.SlideXTo(-Travel, Duration).From(0).Ease(Ease.Linear).Loop(kind: LoopKind.PingPong);
    public void StopAnimation() => _bob?.Stop();

    // The widget may still be flying in, or scrolling.
    public void LateUpdate()
    {
        var (centre, scale) = (Transform.Position, Transform.Scale.Y);
        if (scale <= 0)
            return;

        // The widget may wobble or be enlarged, but the arrow and the words keep their own size and stay upright.
        Transform.Rotation = Quaternion.Identity;
        var side = centre.X > Screen.Width / 2 ? 0 : 1;
        _arrowHolder.Anchor = _speech.Anchor = new Vector2(side, 0.5f);
        _arrowHolder.LocalScale = new Vector3(side == 0 ? 1 : -1, 1, 1) / scale;
        _speech.LocalScale = Vector3.One / scale;
        _speech.Pivot = new Vector2(1 - side, 0.5f);
        _speech.AnchoredPosition = SpeechOffset(centre, Rectangle.Width / 2 * scale, isLeft: side == 0) / scale;
    }

    protected override void OnStarted()
    {
        _isOnHud = GetInParents<BackLayer>() == null;
        PlayAnimation();
    }

    /// <summary>From the widget's edge, in screen units.</summary>
    private Vector2 SpeechOffset(Vector3 centre, float halfWidth, bool isLeft)
    {
        var half = _speech.Height / 2;
        var room = (isLeft ? centre.X : Screen.Width - centre.X) - halfWidth;
        if (_speaksBelow || !_isOnHud && room < Gap + half + _speech.Width)
            return new Vector2(isLeft ? Gap / 2 : -Gap / 2, centre.Y > Gap + half ? -Gap : Gap);

        if (_isOnHud)
        {
            var fromEdge = (isLeft ? 1 : -1) * (halfWidth + _speech.Width / 2);
            return new Vector2(Screen.Width / 2 - centre.X + fromEdge, SpeechPlace.Height + half - centre.Y);
        }

        var y = Math.Clamp(centre.Y, BottomMargin + half, Screen.Height - TopMargin - half);
        return new Vector2(isLeft ? -Gap : Gap + half, y - centre.Y);
    }
}
