using System.Numerics;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>Fires a sequence of shots from an effect on the field. They carry the damage of the fighter who put it there.</summary>
public sealed class EEShooting : Component
{
    /// <summary>Sound that plays once for each projectile.</summary>
    [Content] private AudioSource? _sound = null;

    private ShotTargets _targets;
    private ShotSequence _shotSequence = null!;
    private CharacterController? _shooter, _target;
    private ICharacter? _character;
    private IDisposable? _timer;
    private int _currentShot;

    /// <summary>Where the shots start. Without a value they start at the shooter.</summary>
    public ProjectileEmitter? Emitter { get; set; }

    /// <summary>The position at which shots with an angle of 0 aim, unless the sequence uses global angles.</summary>
    [Content(ByCodeOnly = true)]
    public Vector3 TargetPosition { get; set; }

    public Vector3 EmitPosition => Emitter?.EmitPosition ?? (_shooter.Exists() ? _shooter.Transform : Transform).Position;

    public void Init(ShotTargets targets, ShotSequence shotSequence, CharacterController? shooter, CharacterController? target)
    {
        Stop();
        // The character is kept, since a pooled shooter may be in its next life before the last shot.
        (_targets, _shotSequence, _shooter, _character, _target) = (targets, shotSequence, shooter, shooter?.Model, target);
    }

    public void SetTarget(CharacterController? target) => _target = target;

    /// <summary>Stops firing. The next run begins with the sequence's first shot.</summary>
    public void Stop()
    {
        _timer?.Dispose();
        (_timer, _currentShot) = (null, 0);
    }

    /// <param name="callback">Called after the last shot.</param>
    /// <param name="updateTarget">Called after each projectile, to set the target position for the next one.</param>
    public void RunShotSequence(Action? callback, Action? updateTarget)
    {
        if (_currentShot >= _shotSequence.ShotSettings.Count)
        {
            Stop();
            callback?.Invoke();
            return;
        }

        var step = _shotSequence.ShotSettings[_currentShot];
        _timer = After(step.StartDelay, () =>
        {
            RunShot(step.Shot, _shotSequence.UseGlobalAngle, updateTarget);
            // A hit at close range may have ended the fight, and this effect with it.
            if (_timer == null)
                return;

            _currentShot++;
            RunShotSequence(callback, updateTarget);
        });
    }

    public void RunShot(Shot shot, bool useGlobalAngle, Action? updateTarget)
    {
        foreach (var settings in shot.ProjectileSettings)
        {
            RunProjectile(settings, useGlobalAngle);
            updateTarget?.Invoke();
        }
    }

    public void RunProjectile(ProjectileSettings settings, bool useGlobalAngle)
    {
        if (!_shooter.Exists() || _character == null)
            return;

        var from = EmitPosition;
        var aim = useGlobalAngle && Emitter != null ? from + Vector3.UnitZ : TargetPosition;
        var flight = new Flight(settings.Projectile, GetProjectile(settings, _character), _shooter, aim)
        {
            Targets = _targets,
            Target = _target,
            Angle = settings.Angle,
        };
        ProjectileManager.Instance.FireAsync(flight, from).Forget(ProjectileManager.Instance);
        if (CharacterAudioController.IsHeard(from))
            _sound?.Play();
    }

    private static IProjectile GetProjectile(ProjectileSettings settings, ICharacter character)
    {
        var weapon = new WeaponInfo { IsBouncing = settings.Projectile.BounceCount > 0, BounceCount = settings.Projectile.BounceCount };
        return GameCore.Instance.BattleManager.ProjectilesSystem.GetProjectile(
            null, character, weapon, character.BaseProjectileCharacteristic, character.BaseHealthCharacteristic, ProjectileType.Main);
    }
}
