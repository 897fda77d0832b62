using Embermoor.Battle.Logic.Effects;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>The abilities that let orbs or blades circle a fighter. Despite the name, it contains no status effects.</summary>
public sealed class ActiveEffectsCharacteristic
{
    private readonly List<ActiveEffectAbility> _effects = [];

    public event Action<ActiveEffectAbility>? EffectAdded;
    public event Action<ActiveEffectAbility>? EffectRemoved;

    public IReadOnlyList<ActiveEffectAbility> Effects => _effects;

    public void AddEffect(ActiveEffectAbility effect)
    {
        _effects.Add(effect);
        EffectAdded?.Invoke(effect);
    }

    public void RemoveEffect(ActiveEffectAbility effect)
    {
        if (_effects.Remove(effect))
            EffectRemoved?.Invoke(effect);
    }
}
