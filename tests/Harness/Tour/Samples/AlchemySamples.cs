using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Alchemy.Views;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Windows;

namespace Harness.Tour.Samples;

/// <summary>Samples share one game, so each sets the cauldrons up anew: the first is ready, the second brews, the third is idle.</summary>
internal abstract class CauldronsSample<T>(int cauldrons, params string[] clicks) : WindowSample<T> where T : Component
{
    public override async Task Open(GameDriver driver)
    {
        var alchemy = driver.Game.AlchemyStateManager;
        foreach (var (_, station) in alchemy.StationsInfo.ToList())
        {
            station.Clear();
            station.RemainingUses = 0;
            alchemy.CheckStationRemainingUses(station);
        }

        if (cauldrons > 1)
        {
            Brew(alchemy, alchemy.StationsInfo[0], "recipe_potion_haste");
            alchemy.FinishCraft(alchemy.StationsInfo[0].State.UniqueID, ConsumableCraftFinishMethod.Time);
            Brew(alchemy, alchemy.AddStation(AlchemyStationType.Small), "recipe_potion_wisdom");
            alchemy.StationsInfo[1].State.FinishTime -= (long)TimeSpan.FromMinutes(9).TotalMilliseconds;
        }

        if (cauldrons > 2)
            alchemy.AddStation(AlchemyStationType.Big);

        await driver.Show(new AlchemyWindowData());
        foreach (var control in clicks)
        {
            await driver.Click(control);
            await driver.Wait(0.3);
        }
    }

    private static void Brew(AlchemyStateManager alchemy, AlchemyStationInfo station, string recipe)
    {
        foreach (var (herb, count) in alchemy.AlchemyRecipesData[recipe].Requirements)
            alchemy.AddMaterial(herb, count);

        alchemy.StartStation(recipe, station.State.UniqueID);
    }
}

internal sealed class AlchemySample() : CauldronsSample<AlchemyWindow>(3, "recipe_potion_wisdom", "Filter/Toggle");

internal sealed class AlchemyFirstVisitSample() : CauldronsSample<AlchemyWindow>(1, "recipe_potion_vigour/Learn")
{
    public override string State => "OneCauldron";
}

internal sealed class AlchemyBusySample() : CauldronsSample<AlchemyWindow>(2, "Small/Card")
{
    public override string State => "Busy";
}

internal sealed class AddCauldronSample() : CauldronsSample<AddAlchemyStationView>(1, "Cards/Add");

internal sealed class HerbDetailsSample : SelectedItemSample<InventoryWindow>
{
    public override string State => "Herb";

    protected override InventoryItemInfo GetItem(GameCore game) => game.AlchemyStateManager.MaterialsInfo[^1];
}
