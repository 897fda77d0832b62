using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

/// <summary>An animation that changes an object's scale, with the final scale and the duration in seconds.</summary>
[Content]
public sealed class TweenScale
{
    public float Scale { get; set; } = 1;
    public float Duration { get; set; } = 0.2f;

    public Tween Play(Transform transform) => transform.ScaleTo(Scale, Duration);
}
