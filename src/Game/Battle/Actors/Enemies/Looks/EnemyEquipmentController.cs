using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Looks;

/// <summary>
/// Hides the weapons in an enemy's hands when it throws them, and shows them again for the next throw or when they return.
/// </summary>
public sealed class EnemyEquipmentController : Component
{
    [Content(Required = true)] private List<SceneObject> _objects = [];
    [Content(Required = true)] private EnemyAnimationController _enemyAnimationController = null!;
    [Content(Required = true)] private EnemyAttackController _attackController = null!;

    public void ShowObjects() => EnableObjects(true);
    public void HideObjects() => EnableObjects(false);

    public void EnableObjects(bool enable)
    {
        foreach (var thing in _objects)
            thing.Active = enable;
    }

    /// <summary>Shows the weapons again, since the enemy may have returned to its pool in the middle of a throw.</summary>
    protected override void OnEnabled() => ShowObjects();

    protected override void OnStarted()
    {
        _enemyAnimationController.OnAim += ShowObjects;
        _enemyAnimationController.OnAttack += HideObjects;
        _attackController.OnProjectileReturned += ShowObjects;
    }

    protected override void OnDestroyed()
    {
        _enemyAnimationController.OnAim -= ShowObjects;
        _enemyAnimationController.OnAttack -= HideObjects;
        _attackController.OnProjectileReturned -= ShowObjects;
    }
}
