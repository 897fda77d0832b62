using System.Numerics;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>Fires the shots of an enemy or an ally one after another. While the shooter is paused, no time passes between them.</summary>
public abstract class ShootingController : Component, ILateUpdate
{
    [Content(Required = true)] public List<ProjectileEmitter> Emitters { get; set; } = [];

    private ShotSequence? _sequence;
    private Action? _callback;
    private long _frames, _shotDue, _effectDue;
    private int _shots, _effects;

    protected CharacterController Shooter { get; private set; } = null!;
    protected IAttacker Attacker { get; private set; } = null!;

    /// <summary>A factor on the time between shots.</summary>
    protected virtual float AttackSpeed => 1;

    /// <summary>
    /// Returns a target position beyond the muzzle if the given one is closer. Otherwise the shooter would fire backwards.
    /// </summary>
    public static Vector3 BeyondMuzzle(Vector3 shooter, Vector3 target, Vector3 muzzle)
    {
        var (way, arm) = ((target - shooter) with { Y = 0 }, (muzzle - shooter) with { Y = 0 });
        var least = arm.Length() + 1;
        return way.Length() < least ? shooter + Rotations.SafeNormalize(way) * least : target;
    }

    /// <summary>Starts a sequence of shots and cancels the previous one.</summary>
    /// <param name="callback">Called after the last shot. An inactive shooter fires nothing and never calls back.</param>
    public void Shot(ShotSequence shotSequence, Action? callback)
    {
        if (!IsLive)
            return;

        (_sequence, _callback) = (shotSequence, callback);
        (_frames, _shots, _effects, _shotDue, _effectDue) = (0, 0, 0, 0, 0);
        PlanShot();
        PlanEffect();
        Advance();
    }

    public void Stop() => (_sequence, _callback) = (null, null);

    /// <summary>The emitter with this id, or the first one if there is none.</summary>
    public ProjectileEmitter GetEmitterById(string id)
    {
        foreach (var emitter in Emitters)
        {
            if (emitter.ID == id)
                return emitter;
        }

        return Emitters[0];
    }

    public void RunShot(Shot shot, bool useGlobalAngle)
    {
        PlayShotSound();
        foreach (var settings in shot.ProjectileSettings)
            RunProjectileAsync(settings, useGlobalAngle).Forget(this);
    }

    public void LateUpdate()
    {
        if (_sequence == null || !Attacker.IsPlaying || Time.Delta == 0)
            return;

        _frames++;
        Advance();
    }

    protected void Init(CharacterController shooter, IAttacker attacker) => (Shooter, Attacker) = (shooter, attacker);

    /// <summary>Creates the flight of a projectile, with its damage and possible targets. The aim is added afterwards.</summary>
    protected abstract Flight CreateFlight(Projectile projectile);
    protected virtual void PlayShotSound() => Attacker.PlayAttackSound();
    protected virtual void OnFired(ProjectileController projectile) { }

    protected override void OnDisabled() => Stop();

    private void Advance()
    {
        var sequence = _sequence;
        while (_sequence == sequence && _effects < sequence!.FXShotSettings.Count && _frames >= _effectDue)
        {
            ShowEffects(sequence.FXShotSettings[_effects++]);
            PlanEffect();
        }

        while (_sequence == sequence && _shots < sequence!.ShotSettings.Count && _frames >= _shotDue)
        {
            RunShot(sequence.ShotSettings[_shots++].Shot, sequence.UseGlobalAngle);
            PlanShot();
        }

        if (_sequence != sequence || _shots < sequence!.ShotSettings.Count)
            return;

        // Effects may go on after the last shot, and the callback may start the next sequence.
        var callback = _callback;
        _callback = null;
        if (_effects == sequence.FXShotSettings.Count)
            _sequence = null;
        callback?.Invoke();
    }

    /// <summary>Schedules the next shot and its muzzle effect. Both delays count from the previous shot.</summary>
    private void PlanShot()
    {
        if (_shots == _sequence?.ShotSettings.Count)
            return;

        if (_sequence?.ShotSettings[_shots] is not { } next)
            return;

        Attacker.ShowShot(next.FXDelay);
        _shotDue += Frames(next.StartDelay * AttackSpeed);
    }

    private void PlanEffect()
    {
        if (_effects < _sequence?.FXShotSettings.Count)
            _effectDue += Frames(_sequence.FXShotSettings[_effects].Delay);
    }

    private static long Frames(float seconds) => (long)MathF.Round(seconds * Clock.Rate);

    private void ShowEffects(FXShotSettings settings)
    {
        foreach (var effect in settings.FXShot.FXProjectileSettings)
        {
            var emitter = GetEmitterById(effect.EmitterId);
            var place = emitter.EmitPosition;
            var way = (Attacker.TargetPosition - place) with { Y = 0 };
            EnvironmentEffectMetaController.Instance.SpawnParticleDuration(
                effect.EffectName, effect.EmitterIsParent ? emitter.Object : null,
                place, Rotations.LookAlong(way, Transform.Rotation) * Rotations.Yaw(effect.Angle), settings.Duration, Shooter);
        }
    }

    private async ValueTask RunProjectileAsync(ProjectileSettings settings, bool useGlobalAngle)
    {
        var from = GetEmitterById(settings.EmitterId).EmitPosition;
        var aim = useGlobalAngle ? from + Vector3.UnitZ
            : settings.Projectile.IsParabola ? Attacker.TargetPosition
            : BeyondMuzzle(Transform.Position, Attacker.TargetPosition, from);
        var flight = CreateFlight(settings.Projectile) with
        {
            TargetPosition = GetTargetPosition(aim, from, settings.DeltaX, settings.DeltaZ),
            Target = Attacker.Target,
            Angle = settings.Angle,
        };
        if (await ProjectileManager.Instance.FireAsync(flight, from) is { } projectile)
            OnFired(projectile);
    }

    /// <summary>A random point around the aim, with a largest distance across and along the line of fire.</summary>
    private static Vector3 GetTargetPosition(Vector3 aim, Vector3 position, float deltaX, float deltaZ)
    {
        if (deltaX == 0 && deltaZ == 0)
            return aim;

        var (across, along) = (VisualRandom.Range(-deltaX, deltaX), VisualRandom.Range(-deltaZ, deltaZ));
        var way = Rotations.SafeNormalize(aim - position);
        return aim + new Vector3(across * way.Z + along * way.X, 0, across * way.X + along * way.Z);
    }
}
