namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>The tarot cards that strengthen an ability which the hero holds.</summary>
public sealed class BuffCharacteristic
{
    private List<BuffEffectParams> _buffs = [];
    private List<BuffEffectParams> _earlier = [];

    public event Action<BuffEffectParams>? BuffAdded;

    public IReadOnlyList<BuffEffectParams> Buffs => _buffs;

    public void AddEffect(BuffEffectParams buff) => _buffs.Add(buff);

    /// <summary>Starts the list anew; <see cref="Settle"/> tells of those that were not there before.</summary>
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

/// <param name="AbilityId">The card's.</param>
/// <param name="Activator">The ability that it strengthens.</param>
/// <param name="CompatibleEffectName">The status effect of that ability which grows by the multiplier.</param>
public readonly record struct BuffEffectParams(string AbilityId, string Activator, float Multiplier, string CompatibleEffectName);
