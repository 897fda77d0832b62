namespace Embermoor.Meta.Economy;

/// <summary>The loot of a killed enemy or a broken object.</summary>
public interface ILoot
{
    float Experience { get; }

    /// <summary>Never change these amounts: all drops of one kind of enemy share the object.</summary>
    CurrencyAmounts Currencies { get; }

    /// <summary>Item id → count.</summary>
    IReadOnlyDictionary<string, int> LootObjects { get; }
}

public sealed record Loot(float Experience, CurrencyAmounts Currencies, IReadOnlyDictionary<string, int> LootObjects) : ILoot;

public static class LootExtensions
{
    extension(ILoot loot)
    {
        public float Crystals => (float)loot.Currencies[CurrencyType.Soft];
        public long Gold => (long)loot.Currencies[CurrencyType.Hard];
        public int Souls => (int)loot.Currencies[CurrencyType.HeroProgress];
        public long Amethysts => (long)loot.Currencies[CurrencyType.Amethyst];
        public long Festival => (long)loot.Currencies[CurrencyType.FestivalCurrency];
        public long RecurringEvent => (long)loot.Currencies[CurrencyType.RecurringCurrency];
        public long HomewardBone => (long)loot.Currencies[CurrencyType.HomewardBone];
        public long BloodEssence => (long)loot.Currencies[CurrencyType.BloodEssence];
    }
}

public enum LootDropSource { Monster, BreakableObject, LocalQuest, HideObject }
