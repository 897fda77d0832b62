using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

public static class TweenHelpers
{
    public static Tween FadeIn(this Group group, float duration)
    {
        group.Alpha = 0;
        return group.FadeTo(1, duration);
    }

    /// <summary>Swells and wobbles for a moment, as a button does when something flies into it.</summary>
    public static Tween Wiggle(this Transform target) => new Sequence(target.Object)
        .Insert(0, target.ScaleTo(1.12f, 0.12).Ease(Ease.SineInOut))
        .Insert(0.05, target.LocalRotateTo(new Vector3(0, 0, -3), 0.04).Ease(Ease.SineInOut))
        .Insert(0.09, target.LocalRotateTo(new Vector3(0, 0, 3), 0.05).Ease(Ease.SineInOut))
        .Insert(0.12, target.ScaleTo(1, 0.07).Ease(Ease.SineInOut))
        .Insert(0.14, target.LocalRotateTo(Vector3.Zero, 0.05).Ease(Ease.SineInOut));

    /// <summary>Pulses the label's alpha for as long as it exists, also while the game is paused.</summary>
    public static void BeginGlowTween(this Label label, float period, float minValue, float maxValue) =>
        label.FadeTo(maxValue, period).From(minValue).Loop(Tween.Endless, LoopKind.PingPong).On(Clock.Real);
}
