using System.Numerics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Abilities;

/// <summary>On an enemy: the hero's blessings let it send out shots at its own kind when it is hit or dies.</summary>
public sealed class HolyEffectController : Component
{
    [Content] private List<EmitterInfo> _holyTouchEmitters = [];
    [Content] private List<EmitterInfo> _deathNovaEmitters = [];

    /// <param name="hit">Its shots go on in the direction of the one that hit.</param>
    public void InvokeHolyTouch(IProjectileDamageApplier damageApplier, HitInfoProjectile? hit) => Invoke(_holyTouchEmitters, damageApplier, hit);
    public void InvokeDeathNova(IProjectileDamageApplier damageApplier, HitInfoProjectile? hit) => Invoke(_deathNovaEmitters, damageApplier, hit);

    private void Invoke(List<EmitterInfo> emitters, IProjectileDamageApplier damageApplier, HitInfoProjectile? hit)
    {
        var way = hit is { Direction: var direction } && direction != Vector3.Zero ? direction with { Y = 0 } : Vector3.UnitZ;
        var shots = GameCore.Instance.BattleManager.ProjectilesSystem;
        var shooter = Get<CharacterController>()!;
        foreach (var (emitter, settings) in emitters)
        {
            var from = emitter.EmitPosition;
            var aim = from + Vector3.Transform(way, Turning.Yaw(settings.Angle));
            var flight = new Flight(settings.Projectile, shots.GetSimpleProjectile(damageApplier), shooter, aim);
            ProjectileManager.Instance.FireAsync(flight, from).Forget(this);
        }
    }
}

/// <summary>A muzzle, and what it fires.</summary>
[Content]
public sealed class EmitterInfo
{
    [Content(Required = true)] public ProjectileEmitter Emitter { get; set; } = null!;
    [Content(Required = true)] public ProjectileSettings Settings { get; set; } = null!;

    public void Deconstruct(out ProjectileEmitter emitter, out ProjectileSettings settings) => (emitter, settings) = (Emitter, Settings);
}
