using System.Numerics;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Resources.Pools;

namespace Embermoor.Battle.Effects.Status;

/// <summary>When the enemy dies, it fires shots at other enemies.</summary>
public sealed class DeathNovaEffect : DeathEffect<DeathNova>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DeathNova;

    protected override void OnDied() => CharacterController.GetInChildren<HolyEffectController>()?.InvokeDeathNova(Model, Vector3.UnitZ);
}

/// <summary>When the enemy takes a normal hit, it fires shots at other enemies.</summary>
public sealed class HolyTouchEffect : DamageEffect<HolyTouch>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.HolyTouch;

    protected override void Begin(SpawnPoint spawnPoint) => CharacterController.DamageReceived += OnDamageReceived;
    protected override void End() => CharacterController.DamageReceived -= OnDamageReceived;

    private void OnDamageReceived(HitInfo hit)
    {
        if (hit.Kind == HitType.Normal)
            CharacterController.GetInChildren<HolyEffectController>()?.InvokeHolyTouch(Model, hit.ProjectileInfo.Direction);
    }
}
