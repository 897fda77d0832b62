using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Alchemy.Views;

public static class AlchemyRecipeExtensions
{
    /// <summary>
    /// The item that a recipe makes. The window shows this instead of the recipe's own name and icon, which are for loot and rewards.
    /// </summary>
    public static ItemEntry GetProduct(this AlchemyRecipesData recipe) =>
        ItemEntry.Of(GameCore.Instance.ItemsManager.GetItemDataById(recipe.ResultID) ?? recipe);

    /// <summary>The materials that a recipe needs, with their amounts.</summary>
    public static IEnumerable<ItemEntry> GetIngredients(this AlchemyRecipesData recipe) =>
        from need in recipe.Requirements
        let material = GameCore.Instance.ItemsManager.GetItemDataById(need.Key)
        where material != null
        select ItemEntry.Of(material, need.Value);
}
