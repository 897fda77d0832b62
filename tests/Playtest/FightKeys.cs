using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Consumables;
using Harness;

namespace Playtest;

/// <summary>What the bot presses now and then in a fight: both skills, and a potion whose kind isn't at work.</summary>
internal static class FightKeys
{
    public static async Task Press(GameDriver driver, PlayStats stats)
    {
        var potions = driver.Game.ConsumablesStateManager;
        var potion = potions.GetEquippedItemInfosList().Find(each => potions.GetConsumablesInUseByType(each.Data.Type).Count == 0);
        foreach (var (button, key) in new[] { ("AmuletSkill", Key.Q), ("TrophySkill", Key.E) })
        {
            if (driver.IsInField && driver.Find(button) is { IsReachable: true })
            {
                await driver.Press(key);
                stats.Tell($"uses the {button}");
            }
        }

        // Over a choice of abilities the digits would pick a card.
        if (potion == null || !driver.IsInField)
            return;

        await driver.Press(potion.State.Placement switch
        {
            ConsumablePlace.BattlePassSlot => Key.D4,
            ConsumablePlace.SubscriptionSlot => Key.D5,
            var place => Key.D0 + (int)place,
        });
        if (potion.State.InUse)
            stats.Tell($"drinks {potion.Data.ID}");
    }
}
