namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>The tarot cards that strengthen an ability which the hero holds.</summary>
public sealed class BuffCharacteristic
{
    private List<BuffEffectParams> _buffs = [];
    private List<BuffEffectParams> _earlier = [];

    public event Action<BuffEffectParams>? BuffAdded;

    public IReadOnlyList<BuffEffectParams> Buffs => _buffs;

    public void AddEffect(BuffEffectParams buff) => _buffs.Add(buff);

    /// <summary>
    /// Clears the list before the hero's numbers are recalculated. <see cref="Settle"/> then raises the event for cards that are new.
    /// </summary>
    internal void Reset()
    {
        (_buffs, _earlier) = (_earlier, _buffs);
        _buffs.Clear();
    }

    internal void Settle()
    {
        foreach (var buff in _buffs.ToArray())
        {
            if (!_earlier.Remove(buff))
                BuffAdded?.Invoke(buff);
        }
    }
}

/// <param name="AbilityId">The ability of the tarot card.</param>
/// <param name="Activator">The ability that the card strengthens.</param>
/// <param name="CompatibleEffectName">The status effect of that ability which grows by the multiplier.</param>
public readonly record struct BuffEffectParams(string AbilityId, string Activator, float Multiplier, string CompatibleEffectName);
