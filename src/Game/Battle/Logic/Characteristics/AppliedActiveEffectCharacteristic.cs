namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>
/// The status effects that abilities put on their holder: on the hero, or through the enemy factory on every enemy. Several
/// abilities may ask for the same one; it runs as long as one of them is held.
/// </summary>
public sealed class AppliedActiveEffectCharacteristic
{
    private readonly List<(EffectParams Effect, bool IsStackable)> _asked = [];

    /// <summary>Raised when a status effect has to start on the holder.</summary>
    public event Action<EffectParams>? EffectAdded;

    /// <summary>Raised with the id of a status effect that no held ability asks for any more.</summary>
    public event Action<string>? EffectRemoved;

    /// <summary>The status effects to start on a new holder.</summary>
    public IEnumerable<EffectParams> Effects => _asked.Count == 0 ? [] : _asked
        .Where((asked, i) => asked.IsStackable || _asked.FindIndex(other => other.Effect.Effect == asked.Effect.Effect) == i)
        .Select(asked => asked.Effect);

    public bool IsApplied(string effect) => _asked.Exists(asked => asked.Effect.Effect == effect);

    public void AddEffect(EffectParams effect, bool isStackable)
    {
        var starts = isStackable || !IsApplied(effect.Effect);
        _asked.Add((effect, isStackable));
        if (starts)
            EffectAdded?.Invoke(effect);
    }

    public void RemoveEffect(EffectParams effect)
    {
        var place = _asked.FindIndex(asked => asked.Effect == effect);
        if (place < 0)
            return;

        _asked.RemoveAt(place);
        if (!IsApplied(effect.Effect))
            EffectRemoved?.Invoke(effect.Effect);
    }
}
