using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

/// <summary>A size to reach, and in how many seconds.</summary>
[Content]
public sealed class TweenScale
{
    public float Scale { get; set; } = 1;
    public float Duration { get; set; } = 0.2f;

    public Tween Play(Transform transform) => transform.ScaleTo(Scale, Duration);
}
