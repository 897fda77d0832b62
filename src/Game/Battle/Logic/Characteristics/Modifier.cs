namespace Embermoor.Battle.Logic.Characteristics;

public enum ModifierSource { None, RageEffect }

/// <summary>A bonus to damage that is worked out at each hit, and where it comes from.</summary>
public readonly record struct Modifier(ModifierSource Source, Func<float> Func);
