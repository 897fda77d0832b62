using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

/// <summary>A short animation of one interface object, played when something happens.</summary>
public abstract class UIAnimation : Component
{
    public abstract void Play(Action? onComplete = null);
}

/// <summary>Fades in all images of the object and its children.</summary>
public sealed class BackgroundFadeAnimation : UIAnimation
{
    private const double Duration = 0.2;

    public override void Play(Action? onComplete = null)
    {
        foreach (var image in Object.GetAllInChildren<Image>())
            image.FadeTo(1, Duration).From(0f);

        After(Duration, () => onComplete?.Invoke());
    }
}

/// <summary>Moves the object up to its place.</summary>
public sealed class LabelDownUpAnimation : UIAnimation
{
    private const double Duration = 0.2;

    [Content] private float _downIndent = 10;

    private Tween? _tween;

    public override void Play(Action? onComplete = null)
    {
        _tween?.Complete();
        var place = Object.Rectangle!.AnchoredPosition;
        _tween = Object.Rectangle.SlideYTo(place.Y, Duration).From(place.Y - _downIndent).OnEnd(() => onComplete?.Invoke());
    }
}

/// <summary>Scales the object down and back to full size.</summary>
public sealed class SqueezeAnimation : UIAnimation
{
    private const double Duration = 0.3;

    [Content] private float _squeezedScale = 1;

    public override void Play(Action? onComplete = null) => new Sequence(this)
        .Append(Transform.ScaleTo(_squeezedScale, Duration))
        .Append(Transform.ScaleTo(1, Duration))
        .OnEnd(() => onComplete?.Invoke());
}
