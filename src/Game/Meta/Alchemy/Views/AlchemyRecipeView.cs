using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>A row of the recipe list. A click on it shows the recipe beside the list.</summary>
public sealed class AlchemyRecipeView : Component
{
    private const string OwnedPiece = "Tile", LockedPiece = "Tile.Spent";

    [Content(Required = true)] private ItemSlot _product = null!;
    [Content(Required = true)] private Label _title = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private SceneObject _lockedText = null!;
    [Content(Required = true)] private ListView _ingredients = null!;
    [Content(Required = true)] private Button _craftButton = null!;
    [Content(Required = true)] private Button _buyInfoButton = null!;

    private AlchemyCraftStartedEvent _craft;

    public void Set(AlchemyRecipesData recipe, AlchemyStationInfo? station)
    {
        var alchemy = GameCore.Instance.AlchemyStateManager;
        var (product, isOwned) = (recipe.GetProduct(), alchemy.IsCollected(recipe.ID));
        (Object.Name, _craft) = (recipe.ID, new AlchemyCraftStartedEvent(recipe.ID, station?.State.UniqueID ?? ""));
        (_title.Text, _description.Text) = (product.Name, product.Description);
        Get<Image>()!.Piece = isOwned ? OwnedPiece : LockedPiece;
        _product.Set(product);
        _product.IsLocked = _lockedText.Active = !isOwned;
        _ingredients.Object.Active = isOwned;
        (_craftButton.Object.Active, _craftButton.Interactable) = (isOwned, alchemy.CanCraft(_craft.RecipeID, _craft.StationUniqueID));
        _ingredients.Fill(
            recipe.GetIngredients(),
            (AlchemyIngredientIconView view, ItemEntry need) => view.Set(need, alchemy.GetQuantity(need.Item!.ID)));
    }

    /// <param name="isChosen">Whether the recipe is shown beside the list, where it is also bought.</param>
    public void SetChosen(bool isChosen) => _buyInfoButton.Object.Active = _lockedText.Active && !isChosen;

    protected override void OnCreated()
    {
        _buyInfoButton.OnClick += ShowInfo;
        _craftButton.OnClick += () =>
        {
            ShowInfo();
            GameCore.Instance.EventManager.PushEvent(_craft);
        };
    }

    private void ShowInfo() => Get<Button>()!.Press();
}
