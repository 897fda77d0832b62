using System.Numerics;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>A line on the ground that warns of a shot, with its bounces. With no wall ahead there is no line.</summary>
public sealed class AimingLineController : Component, IUpdate
{
    private const float Height = 0.05f;

    private readonly List<Vector3> _points = [];
    private WorldLine? _line;
    private float _duration, _elapsed;
    private bool _isFollowing;

    private WorldLine Line => _line ??= Object.GetInChildren<WorldLine>(inactiveToo: true)!;

    public void Show() => Object.Active = true;
    public void Hide() => Object.Active = false;

    /// <summary>Sets up the line. If it doesn't follow the target, it grows until it reaches the first wall.</summary>
    public void SetParams(
        Vector3 start, Vector3 target, AimingSettings aimingSettings, ProjectileSettings projectileSettings, bool updateTargetPosition)
    {
        _isFollowing = updateTargetPosition;
        RebuildLinePoints(start, target, projectileSettings);
        (_duration, _elapsed) = (updateTargetPosition ? 0 : aimingSettings.Duration, 0);
        Draw();
    }

    public void UpdateParams(Vector3 start, Vector3 target, ProjectileSettings projectileSettings)
    {
        if (!_isFollowing)
            return;

        RebuildLinePoints(start, target, projectileSettings);
        Draw();
    }

    public void Update()
    {
        if (_elapsed >= _duration)
            return;

        _elapsed += Time.Delta;
        Draw();
    }

    private void Draw()
    {
        Line.SetPoints(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_points));
        if (_points.Count > 1 && _elapsed < _duration)
            Line.SetPoint(1, Vector3.Lerp(_points[0], _points[1], _elapsed / _duration));
    }

    private void RebuildLinePoints(Vector3 start, Vector3 target, ProjectileSettings settings)
    {
        var direction = Vector3.Transform(Rotations.SafeNormalize((target - start) with { Y = 0 }), Rotations.Yaw(settings.Angle));
        var ignoresObstacles = settings.Projectile.IgnoreObstacle;
        var walls = ignoresObstacles ? 1 : settings.Projectile.BounceCount + 1;
        _points.Clear();
        AddPoint(start);
        while (walls-- > 0 && Physics.Ray(start, direction, float.PositiveInfinity, out var hit,
            ignoresObstacles ? Layers.FrameMask : Layers.ObstacleMask))
        {
            AddPoint(hit.Point);
            start = hit.Point;
            direction = Vector3.Reflect(direction, hit.Normal) with { Y = 0 };
        }
    }

    /// <summary>Adds a point of the line. Points are found at the height of the shot and drawn on the ground.</summary>
    private void AddPoint(Vector3 point) => _points.Add(point with { Y = Height });
}
