using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

/// <summary>Base class of the animations with which a window is shown and hidden.</summary>
public abstract class WindowShowHideAnimation
{
    public abstract Task PlayShowAnimationAsync();
    public abstract Task PlayHideAnimationAsync();

    /// <summary>Ends the running animation at once, with its final state. Its task then completes.</summary>
    public abstract void Stop();
}

/// <summary>Grows the window out of a smaller size while it fades in.</summary>
public sealed class ImmersionShowHideAnimation(Transform target, Group group, ImmersionShowHideAnimation.Settings settings)
    : WindowShowHideAnimation
{
    private Sequence? _sequence;

    public override Task PlayShowAnimationAsync() => PlayAsync(Vector3.One, 1);
    public override Task PlayHideAnimationAsync() => PlayAsync(settings.Scale, 0);
    public override void Stop() => _sequence?.Complete();

    private Task PlayAsync(Vector3 scale, float alpha)
    {
        _sequence?.Stop();
        _sequence = new Sequence(group)
            .Append(target.ScaleTo(scale, settings.Duration).Ease(alpha > 0 ? Ease.BackOut : Ease.QuadIn))
            .Join(group.FadeTo(alpha, settings.Duration));
        return _sequence.Ended;
    }

    /// <summary>Settings of the animation. The scale is that of the hidden window.</summary>
    [Content]
    public sealed class Settings
    {
        public float Duration { get; set; } = 0.2f;
        public Vector3 Scale { get; set; } = new(0.2f, 0.2f, 1);
    }
}
