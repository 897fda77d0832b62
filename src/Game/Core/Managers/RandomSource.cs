namespace Embermoor.Core.Managers;

/// <summary>
/// The random number generator that all rules of the game share, so that a session can be replayed from its seed. Ask for it in the
/// constructor.
/// </summary>
public sealed class RandomSource(int seed) : Random(seed);
