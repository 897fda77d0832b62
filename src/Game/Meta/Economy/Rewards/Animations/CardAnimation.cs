using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Meta.Economy.Rewards.Animations;

/// <summary>Lets a card float back and forth around its place.</summary>
public sealed class CardAnimation : Component
{
    [Content] private Vector2 _offset = Vector2.Zero;
    [Content] private float _durationMin = 1;
    [Content] private float _durationMax = 3;

    private Vector2? _restPosition;
    private Tween? _tween;

    public void Play()
    {
        Stop();
        Rectangle.AnchoredPosition = _restPosition ??= Rectangle.AnchoredPosition;
        _tween = Rectangle.SlideTo(_restPosition.Value + _offset, VisualRandom.Range(_durationMin, _durationMax))
            .Ease(Ease.BackInOut).Loop(kind: LoopKind.PingPong);
    }

    /// <summary>Stops the animation. The card stays where it is.</summary>
    public void Stop() => _tween?.Stop();

    protected override void OnDisabled() => Stop();
}
