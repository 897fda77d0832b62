using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>Shows where an enemy is about to shoot.</summary>
public sealed class EnemyAimingController : Component, ILateUpdate
{
    /// <summary>The lines that warn of shots. Needs at least one for each projectile of the widest shot.</summary>
    [Content(Required = true)] private List<AimingLineController> _aimingLines = [];
    [Content(Required = true)] private SceneObject _aimingEmitter = null!;

    private IAttacker _attacker = null!;
    private AimingSequence? _next;
    private bool _isFollowing, _isEnding;
    private float _wait;

    public void Init(IAttacker attacker) => _attacker = attacker;

    /// <param name="updateTargetPosition">The lines follow their target with each <see cref="AimUpdate"/>.</param>
    public void Aim(AimingSequence aimingLineSequence, bool updateTargetPosition)
    {
        DespawnLineController();
        if (!IsLive)
            return;

        (_next, _isFollowing, _wait) = (aimingLineSequence, updateTargetPosition, aimingLineSequence.AimingSettings.StartDelay);
        if (_wait <= 0)
            Show();
    }

    public void AimUpdate(AimingSequence aimingLineSequence)
    {
        var projectiles = aimingLineSequence.AimingSettings.Shot.ProjectileSettings;
        var (muzzle, target) = GetAim();
        for (var i = 0; i < projectiles.Count; i++)
            _aimingLines[i].UpdateParams(muzzle, target, projectiles[i]);
    }

    /// <summary>Hides the lines after a delay in seconds.</summary>
    public void Stop(float delay)
    {
        if (delay <= 0 || !IsLive)
            DespawnLineController();
        else
            (_isEnding, _wait) = (true, delay);
    }

    public void DespawnLineController()
    {
        (_next, _isEnding) = (null, false);
        foreach (var line in _aimingLines)
            line.Hide();
    }

    public void LateUpdate()
    {
        if (_next == null && !_isEnding || !_attacker.IsPlaying)
            return;

        _wait -= Time.Delta;
        if (_wait > 1e-4f)
            return;

        if (_isEnding)
            DespawnLineController();
        else
            Show();
    }

    protected override void OnDisabled() => DespawnLineController();

    private void Show()
    {
        var settings = _next!.AimingSettings;
        _next = null;
        var (muzzle, target) = GetAim();
        for (var i = 0; i < settings.Shot.ProjectileSettings.Count; i++)
        {
            _aimingLines[i].Show();
            _aimingLines[i].SetParams(muzzle, target, settings, settings.Shot.ProjectileSettings[i], _isFollowing);
        }
    }

    /// <summary>Where the shots will leave, and where they will be aimed at.</summary>
    private (Vector3 Muzzle, Vector3 Target) GetAim()
    {
        var muzzle = _aimingEmitter.Transform.Position;
        return (muzzle, ShootingController.BeyondMuzzle(Transform.Position, _attacker.TargetPosition, muzzle));
    }
}
