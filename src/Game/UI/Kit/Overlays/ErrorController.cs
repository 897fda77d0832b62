using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>Shows an error message that slides up and disappears after a moment.</summary>
public sealed class ErrorController : Component
{
    [Content(Required = true)] private Group _canvasGroup = null!;
    [Content] private Label? _text = null;
    [Content] private float _errorTime = 0.8f;
    [Content] private float _fadeTime = 0.2f;
    [Content] private float _moveDistance = 200;

    private Tween? _tween;

    public bool IsPlaying => _tween?.IsPlaying == true;

    public void ShowError(string text)
    {
        if (!IsPlaying)
            _text?.SetTranslatedText(text);

        ShowError();
    }

    /// <summary>Shows the message, unless it is already on the screen.</summary>
    public void ShowError()
    {
        if (IsPlaying)
            return;

        var rectangle = Object.Rectangle!;
        var place = rectangle.AnchoredPosition;
        _tween = new Sequence(this)
            .Insert(0, _canvasGroup.FadeTo(1, _fadeTime))
            .Insert(0, rectangle.SlideYTo(place.Y + _moveDistance, _errorTime))
            .Insert(_errorTime - _fadeTime, _canvasGroup.FadeTo(0, _fadeTime))
            .OnEnd(() => rectangle.AnchoredPosition = place);
    }

    protected override void OnCreated() => _canvasGroup.Alpha = 0;

    // Otherwise a window that is reused would open with the rest of an old message.
    protected override void OnDisabled() => _tween?.Complete();
}
