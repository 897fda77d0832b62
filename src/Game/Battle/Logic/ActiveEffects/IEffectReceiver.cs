using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Anything that can have status effects.</summary>
public interface IEffectReceiver
{
    /// <param name="canUpdate">A second effect of a kind refreshes the first one's view.</param>
    /// <param name="isStackable">A second effect of a kind joins the first one.</param>
    void ApplyEffect(ActiveEffect effect, bool canUpdate, bool isStackable);

    /// <summary>Whether the receiver is alive and has no effect of this kind.</summary>
    bool CanApply(ActiveEffectKind effectKind);

    void RemoveActiveEffect(ActiveEffect effect);
    void OnEffectCompleted(ActiveEffect effect);
}

/// <summary>Anything that can put status effects on others.</summary>
public interface IEffectApplier
{
    /// <summary>
    /// The ids of the worn items that give each status effect, by the effect's id. Unless this is empty, effects that aren't in it have a
    /// multiplier of 0.
    /// </summary>
    Dictionary<string, List<string>> SourceEquipment { get; }

    void ApplyEffect(IEffectReceiver damageReceiver, EffectParams effectParams);
}

public interface IIceEffectReceiver
{
    bool IsBoss { get; }
    bool IsFrozen { get; set; }
}
