using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;

namespace Embermoor.Battle.Logic.Run;

public sealed partial class BattleManager
{
    public float ResourceRate
    {
        get => _state.ResourceRate;
        set
        {
            _state.ResourceRate = value;
            Save();
        }
    }

    /// <summary>Pays the experience and the currencies of some loot. Its items lie on the ground until the hero picks them up.</summary>
    public void ApplyLoot(Loot loot, string sourceName, bool bossLoot)
    {
        var source = new CurrencyChanged(sourceName);
        Progression.AddExperience(loot.Experience * Player.SmartLevel * ResourceRate * Boost(ConsumableType.Experience));
        currencies.AddCurrencyAmount(CurrencyType.Hard, ToAmount(MathF.Ceiling(Boost(ConsumableType.Gold) * loot.Gold)), source);
        currencies.AddCurrencyAmount(CurrencyType.HeroProgress, RoundUp(Boost(ConsumableType.Souls) * loot.Souls), source);

        var crystals = RoundUp(Boost(ConsumableType.Crystals) * (loot.Crystals * ResourceRate));
        currencies.AddCurrencyAmount(CurrencyType.Soft, crystals, source);
        currencies.AddCurrencyAmount(CurrencyType.Amethyst, RoundUp(Boost(ConsumableType.Amethysts) * loot.Amethysts), source);
        currencies.AddCurrencyAmount(CurrencyType.FestivalCurrency, RoundUp(Boost(ConsumableType.Festival) * loot.Festival), source);
        currencies.AddCurrencyAmount(
            CurrencyType.RecurringCurrency, RoundUp(Boost(ConsumableType.Recurring) * loot.RecurringEvent), source);
        currencies.AddCurrencyAmount(CurrencyType.HomewardBone, loot.HomewardBone, source);
        currencies.AddCurrencyAmount(CurrencyType.BloodEssence, loot.BloodEssence, source);
        if (!bossLoot)
            currencies.TryUpdateSumAtIntervalSoftValue(crystals);
    }

    /// <summary>
    /// Rounds up to a whole number. Rounds to two decimals first, or the imprecision of binary fractions would turn 3 into 4.
    /// </summary>
    private static long RoundUp(float amount) => ToAmount(Math.Ceiling(Math.Round(amount, 2)));

    private static long ToAmount(double amount) => double.IsFinite(amount) ? (long)amount : 0;

    private float Boost(ConsumableType type) => consumables.GetConsumableInUseMultiplier(1, type);
}
