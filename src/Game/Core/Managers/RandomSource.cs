namespace Embermoor.Core.Managers;

/// <summary>The one generator that rules draw from, so that a session can be
/// replayed from its seed. Ask for it in the constructor.</summary>
public sealed class RandomSource(int seed) : Random(seed);
