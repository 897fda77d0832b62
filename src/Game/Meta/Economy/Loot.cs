namespace Embermoor.Meta.Economy;

/// <summary>What an enemy, a broken object or a quest drops.</summary>
public interface ILoot
{
    float Experience { get; }

    /// <summary>The currencies in the loot. Never change the amounts, since all drops of one kind of enemy share this object.</summary>
    CurrencyAmounts Currencies { get; }

    /// <summary>The items in the loot: item id → count.</summary>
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

/// <summary>What dropped the loot. HideObject is a hider of the hide-and-seek festival.</summary>
public enum LootDropSource { Monster, BreakableObject, LocalQuest, HideObject }
