using Embermoor.Core.Startup;
using Embermoor.Meta.Consumables;
using Harness;

namespace Playtest.Habits;

/// <summary>Fills the free places of the belt, one of them with wisdom. <see cref="FightKeys"/> drinks from them.</summary>
internal sealed class PotionHabit : Habit
{
    private const double MinutesBetweenVisits = 2;

    private double _nextVisit;
    private PlayStats _stats = null!;

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        if (stats.Minutes < _nextVisit || FindMove(driver.Game) == null || driver.Find("Pouch") == null)
            return false;

        (_stats, _nextVisit) = (stats, stats.Minutes + MinutesBetweenVisits);
        return true;
    }

    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.OpenPotions();
        while (FindMove(driver.Game) is var (potion, place))
        {
            await driver.PutOnBelt(potion, place);
            _stats.Tell($"puts {potion.Data.ID} on the belt");
        }

        await driver.CloseTop();
    }

    private static (ConsumableItemInfo Potion, ConsumablePlace Place)? FindMove(GameCore game)
    {
        var potions = game.ConsumablesStateManager;
        var place = Enum.GetValues<ConsumablePlace>()
            .FirstOrDefault(place => place != ConsumablePlace.None && potions.IsOpen(place) && potions.GetItemAt(place) == null);
        var wantsWisdom = !potions.GetEquippedItemInfosList().Exists(GivesExperience);
        var potion = potions.GetUnEquippedItemInfosList().MaxBy(each => GivesExperience(each) == wantsWisdom);
        return place != ConsumablePlace.None && potion != null ? (potion, place) : null;
    }

    private static bool GivesExperience(ConsumableItemInfo potion) => potion.Data.Type == ConsumableType.Experience;
}
