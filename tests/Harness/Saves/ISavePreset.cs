namespace Harness.Saves;

public enum SaveAge { New, Middle, Late }

/// <summary>
/// A feature's share of a game that has been played for a while. The tour and the monkey start from all of them together.
/// </summary>
public interface ISavePreset
{
    /// <summary>Called on a new game whose run already has its level, and never for <see cref="SaveAge.New"/>.</summary>
    void Apply(GameCore game, SaveAge age);
}
