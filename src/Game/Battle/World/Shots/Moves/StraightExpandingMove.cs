using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Moves;

/// <summary>A bar that grows to both sides while it flies.</summary>
public sealed class StraightExpandingMove(Transform transform) : StraightMove(transform)
{
    private readonly ExpandingProjectileController? _ends = transform.Object.Get<ExpandingProjectileController>();

    public override void OnMoveStarted(Projectile settings, Transform? target)
    {
        base.OnMoveStarted(settings, target);
        _ends?.Fold();
    }

    public override void OnMoved() => _ends?.Expand();
    public override void OnMoveEnd() => _ends?.Fold();
}
