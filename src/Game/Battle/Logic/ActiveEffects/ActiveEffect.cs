using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Balance;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Definition of one status effect.</summary>
[SheetPageRef("ActiveEffects")]
public sealed class ActiveEffectData : ParameteredData, IEntity, IBuildableInstanceData<ActiveEffectKind>
{
    [SheetColumnName("Id", "ID")] public required string ID { get; init; }
    [SheetColumnName("Type")] public ActiveEffectKind Kind { get; init; }
}

/// <summary>
/// A status effect that one fighter puts on another. It fixes its damage when it is applied and has no clock of its own: the
/// view that the receiver's events bring up times it, calls its ticks and completes it.
/// </summary>
public abstract class ActiveEffect : IBuildable<ActiveEffectKind, ActiveEffect, ActiveEffectData>, IDisposable
{
    private IEffectReceiver? _receiver;

    public abstract ActiveEffectKind Kind { get; }

    /// <summary>The id of its definition.</summary>
    public abstract string Id { get; }
    public virtual float Multiplier => 0;

    public ActiveEffect CreateInstance(ActiveEffectData data)
    {
        var effect = (ActiveEffect)MemberwiseClone();
        effect.Read(data);
        return effect;
    }

    /// <summary>Does nothing to a receiver of the wrong sort, or to one that can't take it now.</summary>
    /// <param name="applier">Null when nobody in particular applies it.</param>
    /// <param name="damage">Whose damage the effect's own is a share of.</param>
    public abstract void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage);

    /// <summary>Ends it.</summary>
    public void Complete() => _receiver?.OnEffectCompleted(this);

    /// <summary>Forgets its receiver.</summary>
    public virtual void Dispose() => _receiver = null;

    /// <summary>Takes its settings from the definition, once.</summary>
    protected virtual void Read(ActiveEffectData data) { }

    /// <summary>From here on views know of it.</summary>
    protected void Register(IEffectReceiver receiver, bool canUpdate = false, bool isStackable = false)
    {
        _receiver = receiver;
        receiver.ApplyEffect(this, canUpdate, isStackable);
    }

    protected HitInfo CreateHit(HitType type, float damage, IEffectApplier? applier)
    {
        var source = applier is IEnemy enemy ? new HitInfoProjectile(enemy.Data.CommonData.ID) : default;
        return new HitInfo(type, damage, Kind, source, applier?.SourceEquipment);
    }
}
