/*
 * Two rows hand out alchemy materials and recipes through the alchemy state manager. Each Build
 * lists the IDs once, for both the dropdown and the button that takes them all.
 */
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy.Rewards;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugAllAlchemyMaterialsProvider() : CheatProvider(CheatPage.Items, "Herbs", "They come by the 500")
{
    private const int MaterialsCountSingle = 500;

    public override void Build(CheatRow row)
    {
        var ids = Game.AlchemyStateManager.MaterialsInfo.Select(herb => herb.Data.ID).ToList();
        var chosen = row.AddDropdown(ids);
        // The dropdown gives back a function, which is called at the press and so yields the
        // choice of that moment.
        row.AddButton("Get", () => Add(chosen()));
        // Adds 500 of each listed material, one call for each ID.
        row.AddButton("Get all", () => ids.ForEach(Add));
    }

    private static void Add(string id) => Game.AlchemyStateManager.AddMaterial(id, MaterialsCountSingle);
}

public sealed class DebugAllAlchemyRecipesProvider() : CheatProvider(CheatPage.Items, "Recipes", "For the alchemist")
{
    public override void Build(CheatRow row)
    {
        var ids = Game.AlchemyStateManager.AlchemyRecipesData.Select(recipe => recipe.ID).ToList();
        var chosen = row.AddDropdown(ids);
        row.AddButton("Get", () => Collect(chosen()));
        row.AddButton("Get all", () => ids.ForEach(Collect));
    }

    /// <summary>
    /// The source is None, so the recipe isn't credited to any particular kind of reward.
    /// </summary>
    private static void Collect(string id) => Game.AlchemyStateManager.CollectRecipe(id, RewardAcquiringSource.None);
}
