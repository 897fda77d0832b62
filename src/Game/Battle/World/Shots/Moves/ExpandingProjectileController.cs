using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Moves;

/// <summary>A projectile that grows sideways: two ends that move apart, with a line and a collider between them.</summary>
public sealed class ExpandingProjectileController : Component
{
    [Content(Required = true)] private Transform _projectile1 = null!;
    [Content(Required = true)] private Transform _projectile2 = null!;

    /// <summary>The line between the ends, one unit wide.</summary>
    [Content(Required = true)] private Transform _line = null!;

    /// <summary>Speed of each end. At 1 it would cover the full width in a second.</summary>
    [Content] private float _speed = 1;

    /// <summary>Width of the fully grown projectile, in units.</summary>
    [Content] private float _maxDistance = 4;

    private BoxCollider? _collider;
    private float _width;

    public void Fold() => SetWidth(0);

    public void Expand()
    {
        if (_width < _maxDistance)
            SetWidth(Math.Min(_maxDistance, _width + 2 * _maxDistance * _speed / Clock.Rate));
    }

    protected override void OnCreated() => _collider = Get<BoxCollider>();

    private void SetWidth(float width)
    {
        _width = width;
        _projectile1.LocalPosition = new Vector3(width / 2, 0, 0);
        _projectile2.LocalPosition = new Vector3(-width / 2, 0, 0);
        _line.LocalScale = new Vector3(width, 1, 1);
        if (_collider != null)
            _collider.Size = _collider.Size with { X = width };
    }
}
