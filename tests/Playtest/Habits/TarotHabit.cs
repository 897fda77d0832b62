using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.TarotCards.Views;
using Harness;

namespace Playtest.Habits;

/// <summary>Upgrades cards, and keeps the best ones in the deck.</summary>
internal sealed class TarotHabit : Habit
{
    private const double MinutesBetweenChecks = 1;

    /// <summary>An upgrade is paid with half of the purse at most.</summary>
    private const int Wealth = 2;

    private double _nextCheck;
    private PlayStats _stats = null!;

    private static IEnumerable<EquipmentPlace> OpenPlaces => Enum.GetValues<EquipmentPlace>()
        .Where(place => place is >= EquipmentPlace.Card1 and <= EquipmentPlace.Card8)
        .Where(Content.Load<TaroCardSlotsUnlockLevelsTable>("TarotSlotLevels")!.IsUnlocked);

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        if (stats.Minutes < _nextCheck || !TaroCardsButton.IsUnlocked)
            return false;

        (_stats, _nextCheck) = (stats, stats.Minutes + MinutesBetweenChecks);
        return (FindUpgrade(driver.Game) ?? FindBetter(driver.Game)) != null && driver.Find("InventoryButton") != null;
    }

    public override async Task Run(GameDriver driver, Random random)
    {
        var game = driver.Game;
        await driver.OpenTarot();
        while (FindUpgrade(game) is { } card)
        {
            await driver.ClickCard(card.Item);
            await driver.Click("Chosen/Enhance");
            var id = card.Item.State.UniqueID;
            await driver.Until(() => game.InventoryManager.GetEquipmentStateByUniqueID(id) == null, "the card has risen");
            _stats.Tell($"upgrades {card.Data.ID}");
        }

        while (FindBetter(game) is { } card)
        {
            var rival = FindRival(game);
            await driver.ClickCard(card.Item);
            await driver.Click("Chosen/Equip");
            if (rival != null)
                await driver.ClickCard(rival.Item);

            await driver.Until(() => card.IsEquipped, $"{card.Data.ID} lies in the deck");
            _stats.Tell($"lays out {card.Data.ID}");

            // The collection closes the gap a frame later, and its tiles then show other cards.
            await Frame.Next(2);
        }

        await driver.CloseAll();
    }

    private static List<TaroCard> Cards(GameCore game) => TaroCard.ListOf(game.TaroCardsManager.GetCardsData());

    private static TaroCard? FindUpgrade(GameCore game) => QuestPanel.WantsSavings
        ? null
        : Cards(game).Find(card => card.Info.CanBeUpgraded && game.CurrencyManager.CanSpend(CurrencyType.Soft, card.Cost * Wealth));

    /// <summary>What a new card would replace; null while a place is free.</summary>
    private static TaroCard? FindRival(GameCore game) => OpenPlaces.Any(place => game.EquipmentManager.GetEquipmentState(place) == null)
        ? null
        : Cards(game).Where(card => card.IsEquipped).MinBy(card => card.Data.Rarity);

    private static TaroCard? FindBetter(GameCore game) =>
        Cards(game).Where(card => !card.IsEquipped).MaxBy(card => card.Data.Rarity) is { } best
        && (FindRival(game) is not { } rival || best.Data.Rarity > rival.Data.Rarity) ? best : null;
}
