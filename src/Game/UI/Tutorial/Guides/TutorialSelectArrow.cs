using System.Numerics;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>A glow round a widget, an arrow and the guide's words. Both stand on the side where the screen has more room.</summary>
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

    public void Say(string textKey)
    {
        _speech.Object.Active = textKey.Length > 0;
        if (textKey.Length > 0)
            _words.ChangeLocalizationKey(textKey);
    }

    public void PlayAnimation() => _bob = _rectArrow.SlideXTo(-Travel, Duration).From(0).Ease(Ease.Linear).Loop(kind: LoopKind.PingPong);
    public void StopAnimation() => _bob?.Stop();

    // The widget may still be flying in, or scrolling.
    public void LateUpdate()
    {
        var (centre, scale) = (Transform.Position, Transform.Scale.Y);
        if (scale <= 0)
            return;

        // A button may wobble for attention, but the words must stay readable.
        Transform.Rotation = Quaternion.Identity;
        var side = centre.X > Screen.Width / 2 ? 0 : 1;
        _arrowHolder.Anchor = _speech.Anchor = new Vector2(side, 0.5f);
        _arrowHolder.LocalScale = new Vector3(side == 0 ? 1 : -1, 1, 1);
        _speech.Pivot = new Vector2(1 - side, 0.5f);

        var room = (side == 0 ? centre.X : Screen.Width - centre.X) / scale - Rectangle.Width / 2;
        if (_speaksBelow || room < Gap + _speech.Height / 2 + _speech.Width)
        {
            var fitsBelow = centre.Y / scale > Gap + _speech.Height / 2;
            _speech.AnchoredPosition = new Vector2(side == 0 ? Gap / 2 : -Gap / 2, fitsBelow ? -Gap : Gap);
            return;
        }

        var half = _speech.Height / 2 * scale;
        var y = Math.Max(Math.Min(centre.Y, Screen.Height - TopMargin - half), BottomMargin + half);
        _speech.AnchoredPosition = new Vector2(side == 0 ? -Gap : Gap + _speech.Height / 2, (y - centre.Y) / scale);
    }

    protected override void OnStarted() => PlayAnimation();
}
