using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

/// <summary>Settings of a shake that rocks a widget in the plane of the screen.</summary>
[Content]
public sealed class TweenShake
{
    public float Duration { get; set; } = 0.5f;

    /// <summary>How far the widget tilts, in degrees.</summary>
    public float Strength { get; set; } = 10;
    public int Vibrato { get; set; } = 10;
    public float Randomness { get; set; } = 90;
    public bool FadeOut { get; set; } = true;

    public Tween Play(Transform transform) => transform.ShakeRotation(new Vector3(0, 0, Strength), Duration, Vibrato, Randomness, FadeOut);
}
