using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Meta.Economy.Rewards.Animations;

/// <summary>An icon that appears, waits a moment and flies to a target. It is inactive between flights.</summary>
public sealed class FlyingIcon : Component
{
    private const float ShortestAppearTime = 0.1f, RestSeconds = 0.5f, BackOffSeconds = 0.4f, FlightSeconds = 0.5f, BackOffDistance = 40;

    [Content(Required = true)] private Image _image = null!;
    [Content] private float _startLocalScale = 0.2f;
    [Content] private float _appearTime = 0.5f;

    private Tween? _flight;

    public bool IsAnimated => _flight is { IsOver: false };

    public void Stop()
    {
        _flight?.Stop();
        Object.Active = false;
    }

    /// <summary>
    /// Lets the icon appear near a point, wait and fly to the end point. Stops the previous flight. All lengths are in screen units.
    /// </summary>
    /// <param name="range">The icon starts at most this far from the centre, along each axis.</param>
    public Tween Show(Vector2 centre, float range, Vector3 end, Action? onLanded = null)
    {
        _flight?.Stop();
        var start = new Vector3(centre.X + VisualRandom.Range(-range, range), centre.Y + VisualRandom.Range(-range, range), 0);
        var direction = Vector3.Distance(start, end) > 1e-5f ? Vector3.Normalize(end - start) : Vector3.Zero;
        var appearTime = VisualRandom.Range(ShortestAppearTime, _appearTime);
        Object.Active = true;
        (Transform.Position, Transform.LocalScale, _image.Alpha) = (start, new Vector3(_startLocalScale), 0);

        return _flight = new Sequence(this)
            .Append(_image.FadeTo(1, appearTime)).Join(Transform.ScaleTo(1, appearTime).Ease(Ease.BackOut))
            .AppendPause(RestSeconds)
            .Append(Transform.MoveTo(start - BackOffDistance * direction, BackOffSeconds))
            .Append(Transform.MoveTo(end, FlightSeconds).Ease(Ease.QuadIn))
            .OnEnd(() =>
            {
                Object.Active = false;
                onLanded?.Invoke();
            });
    }
}
