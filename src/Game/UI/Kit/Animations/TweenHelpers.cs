using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

public static class TweenHelpers
{
    public static Tween FadeIn(this Group group, float duration)
    {
        group.Alpha = 0;
        return group.FadeTo(1, duration);
    }

    /// <summary>Pulses the label's alpha for as long as it exists, also while the game is paused.</summary>
    public static void BeginGlowTween(this Label label, float period, float minValue, float maxValue) =>
        label.FadeTo(maxValue, period).From(minValue).Loop(Tween.Endless, LoopKind.PingPong).On(Clock.Real);
}
