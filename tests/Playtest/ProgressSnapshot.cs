using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Playtest;

/// <summary>The progress that must survive a restart, as comparable text.</summary>
internal static class ProgressSnapshot
{
    public static string Of(GameCore game)
    {
        var run = game.BattleManager;
        return JsonConvert.SerializeObject(new
        {
            run.Progression.State,
            Abilities = run.AbilitySystem.AppliedAbilities.Select(ability => ability.Data.ID),

            // An event's currency ends with the event.
            Money = Enum.GetValues<CurrencyType>().Except([CurrencyType.RecurringCurrency, CurrencyType.FestivalCurrency])
                .Select(game.CurrencyManager.GetCurrencyAmount),
            Things = game.InventoryManager.GetEquipment().Select(piece => piece.State.UniqueID),
            Materials = game.InventoryManager.GetMaterials().Select(stack => (stack.State.ID, stack.State.Quantity)).Order(),
        });
    }
}
