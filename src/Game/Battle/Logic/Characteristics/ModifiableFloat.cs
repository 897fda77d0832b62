using System.Globalization;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>A number that is the sum of a base value and any number of modifiers.</summary>
/// <param name="onIncrease">Told by how much the base value has risen.</param>
public sealed class ModifiableFloat(Action<float>? onIncrease = null)
{
    private readonly List<float> _modifiers = [];
    private float _baseValue;

    public float Value => _baseValue + _modifiers.Sum();

    public void SetBaseValue(float value)
    {
        var increase = value - _baseValue;
        _baseValue = value;
        if (increase > 0)
            onIncrease?.Invoke(increase);
    }

    public void AddModifier(float modifier)
    {
        if (modifier != 0)
            _modifiers.Add(modifier);
    }

    public void RemoveModifier(float modifier) => _modifiers.Remove(modifier);
    public void RemoveAllModifiers() => _modifiers.Clear();

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
