namespace Embermoor.Battle.Logic.Characteristics;

public enum ModifierSource { None, RageEffect }

/// <summary>A bonus in points of damage that is calculated for each hit, and where it comes from.</summary>
public readonly record struct Modifier(ModifierSource Source, Func<float> Func);
