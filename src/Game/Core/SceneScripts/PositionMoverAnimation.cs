using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>
/// Moves a list of objects from their parent's origin out to their positions in the template. Stopping the animation moves them back.
/// </summary>
public sealed class PositionMoverAnimation : ScriptableAnimation
{
    [Content] private float _duration = 0.3f;
    [Content] private List<SceneObject> _items = [];

    private Vector3[] _positions = [];
    private float _extent = 1;
    private Tween? _move;
    private Action? _onStopped;

    public override void Play()
    {
        SetExtent(0);
        MoveTo(1, null);
    }

    public override void Stop(Action? callback = null) => MoveTo(0, callback);

    protected override void OnCreated() => _positions = [.. _items.Select(item => item.Transform.LocalPosition)];

    private void MoveTo(float extent, Action? callback)
    {
        _onStopped = callback;
        _move ??= CreateTween();
        _move.To(extent, _duration).Play();
    }

    private Tween CreateTween() => Tweens.Change(() => _extent, SetExtent, 1, _duration, this).OnEnd(() => _onStopped?.Invoke()).Keep();

    private void SetExtent(float extent)
    {
        _extent = extent;
        for (var i = 0; i < _positions.Length; i++)
            _items[i].Transform.LocalPosition = _positions[i] * extent;
    }
}
