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

/// <summary>An enemy loses it when it dies.</summary>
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

/// <summary>Under what flies in an arc: it tells where that will come down.</summary>
public sealed class BlobShadowProjectile : BlobShadowBase;
