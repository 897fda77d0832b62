using Embermoor.Battle.Actors.Enemies;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Shadows;

/// <summary>Shows and hides the soft blot under a thing that casts no real shadow.</summary>
public abstract class BlobShadowBase : Component
{
    private GroundShadow? _blot;

    public void Show() => SetShown(true);
    public void Hide() => SetShown(false);

    protected override void OnCreated()
    {
        _blot = Object.GetInChildren<GroundShadow>(inactiveToo: true);
        Show();
    }

    private void SetShown(bool value)
    {
        if (_blot != null)
            _blot.Enabled = value;
    }
}

/// <summary>The shadow under an enemy. It is hidden when the enemy dies.</summary>
public sealed class BlobShadowEnemy : BlobShadowBase
{
    private EnemyController? _enemyController;

    protected override void OnCreated()
    {
        base.OnCreated();
        _enemyController = GetInParents<EnemyController>();
        if (_enemyController == null)
            return;

        _enemyController.Initialized += Show;
        _enemyController.Died += Hide;
    }

    protected override void OnDestroyed()
    {
        if (_enemyController == null)
            return;

        _enemyController.Initialized -= Show;
        _enemyController.Died -= Hide;
    }
}

/// <summary>The shadow under a projectile that flies in an arc. It helps players to see where that will land.</summary>
public sealed class BlobShadowProjectile : BlobShadowBase;
