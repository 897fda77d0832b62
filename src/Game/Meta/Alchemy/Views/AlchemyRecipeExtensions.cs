using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Alchemy.Views;

public static class AlchemyRecipeExtensions
{
    /// <summary>The window shows a recipe as what it makes. Its own name and icon are for loot and rewards.</summary>
    public static ItemEntry GetProduct(this AlchemyRecipesData recipe) =>
        ItemEntry.Of(GameCore.Instance.ItemsManager.GetItemDataById(recipe.ResultID) ?? recipe);

    /// <summary>Each with the amount that is needed. None for a recipe that the player doesn't have.</summary>
    public static IEnumerable<ItemEntry> GetIngredients(this AlchemyRecipesData recipe) =>
        from material in GameCore.Instance.AlchemyStateManager.GetAlchemyMaterialsInfoForRecipe(recipe.ID) ?? []
        select ItemEntry.Of(material.Data, recipe.Requirements[material.Data.ID]);
}
