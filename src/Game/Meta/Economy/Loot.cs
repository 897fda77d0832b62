namespace Embermoor.Meta.Economy;

/// <summary>What a fallen enemy or a broken thing gives.</summary>
public interface ILoot
{
    float Experience { get; }
    float Crystals { get; }

    /// <summary>Item id → count.</summary>
    IReadOnlyDictionary<string, int> LootObjects { get; }

    int Souls { get; }
    long Amethysts { get; }
    long Festival { get; }
    long Gold { get; }
    long RecurringEvent { get; }
    long HomewardBone { get; }
    long BloodEssence { get; }
}

public sealed record Loot(
    float Experience, long Gold, float Crystals, int Souls, long Amethysts, long Festival, long BloodEssence,
    long RecurringEvent, long HomewardBone, IReadOnlyDictionary<string, int> LootObjects) : ILoot;

public enum LootDropSource { Monster, BreakableObject, LocalQuest, HideObject }
