using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Carries status effects.</summary>
public interface IEffectReceiver
{
    /// <param name="canUpdate">A second effect of a kind refreshes the first one's view.</param>
    /// <param name="isStackable">A second effect of a kind joins the first one.</param>
    void ApplyEffect(ActiveEffect effect, bool canUpdate, bool isStackable);

    /// <summary>Alive, and free of that kind.</summary>
    bool CanApply(ActiveEffectKind effectKind);

    void RemoveActiveEffect(ActiveEffect effect);
    void OnEffectCompleted(ActiveEffect effect);
}

/// <summary>Puts status effects on others.</summary>
public interface IEffectApplier
{
    /// <summary>By a status effect's id the worn items that carry it. Empty: no restriction.</summary>
    Dictionary<string, List<string>> SourceEquipment { get; }

    void ApplyEffect(IEffectReceiver damageReceiver, EffectParams effectParams);
}

public interface IIceEffectReceiver
{
    bool IsBoss { get; }
    bool IsFrozen { get; set; }
}
