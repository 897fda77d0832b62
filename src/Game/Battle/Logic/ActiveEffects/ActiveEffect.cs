using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Core.Balance;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Definition of one status effect.</summary>
public sealed class ActiveEffectData : ParameteredData, IEntity, IBuildableInstanceData<ActiveEffectKind>
{
    public required string ID { get; init; }
    public ActiveEffectKind Kind { get; init; }
}

/// <summary>
/// A status effect that one fighter puts on another. It fixes its damage when it is applied and has no clock of its own: the
/// view that the receiver's events bring up times it, calls its ticks and completes it.
/// </summary>
public abstract class ActiveEffect : IBuildable<ActiveEffectKind, ActiveEffect, ActiveEffectData>, IDisposable
{
    public abstract ActiveEffectKind Kind { get; }

    /// <summary>The id of its definition.</summary>
    public abstract string Id { get; }
    public virtual float Multiplier => 0;

    /// <param name="applier">Null when nobody in particular applies it.</param>
    /// <param name="damageCharacteristic">Whose damage the effect's own is a share of.</param>
    public abstract void Apply(IEffectReceiver effectReceiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damageCharacteristic);

    public abstract ActiveEffect CreateInstance(ActiveEffectData data);

    /// <summary>Ends it, if it is one that ends before its receiver's effects are reset.</summary>
    public virtual void Complete() { }

    /// <summary>Forgets its receiver.</summary>
    public virtual void Dispose() { }
}
