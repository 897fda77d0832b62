/*
 * Buys talents and hero levels through the managers, crediting each price right before it is
 * spent; a late save gets 40 talent steps and 18 level steps, others 9 and 6.
 */
using Embermoor.Meta.Economy;

namespace Harness.Saves;

/// <summary>Talents, hero levels and a second hero. It brings what they cost, so the wallet stays as it is.</summary>
internal sealed class HeroPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        var (talents, heroes, wallet) = (game.TalentManager, game.HeroesManager, game.CurrencyManager);
        for (var step = 0; step < (age == SaveAge.Late ? 40 : 9); step++)
        {
            wallet.AddCurrencyAmount(talents.CurrencyType, talents.CurrencyCost, source: null);
            talents.TryToUpgradeRandomTalent(out _, out _);
        }

        SavePresets.TakeOwedAbilities(game);
        heroes.TryToBuyHero("drover");
        for (var step = 0; step < (age == SaveAge.Late ? 18 : 6); step++)
        {
            // Read anew for each level, as the price belongs to the next one. The current hero
            // must have a next level at every step.
            var next = heroes.GetNextLevelData(heroes.CurrentHero)!;
            wallet.AddCurrencyAmount(CurrencyType.Soft, next.SoftCurrencyPrice, source: null);
            wallet.AddCurrencyAmount(CurrencyType.HeroProgress, next.ProgressCurrencyPrice, source: null);
            heroes.BuyLevel(heroes.CurrentHero);
        }
    }
}
