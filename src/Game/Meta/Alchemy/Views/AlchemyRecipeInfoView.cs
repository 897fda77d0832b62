using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Lists;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Alchemy;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>
/// The details of one recipe, with buttons to craft it on the chosen station, to collect the product and to buy the recipe.
/// </summary>
public sealed class AlchemyRecipeInfoView : Component
{
    [Content(Required = true)] private CommonInfoView _head = null!;
    [Content(Required = true)] private ListView _ingredients = null!;
    [Content(Required = true)] private SceneObject _lockedPart = null!;
    [Content(Required = true)] private ListView _lockedIngredients = null!;
    [Content(Required = true)] private SceneObject _processingPart = null!;
    [Content(Required = true)] private Label _timerText = null!;
    /// <summary>Shows the product that waits in the station, which need not be this recipe's.</summary>
    [Content(Required = true)] private SceneObject _readyPart = null!;
    [Content(Required = true)] private ItemSlot _readyProduct = null!;
    [Content(Required = true)] private PriceButton _craftButton = null!;
    [Content(Required = true)] private Button _collectButton = null!;
    [Content(Required = true)] private PriceButton _buyButton = null!;

    private AlchemyRecipesData _recipe = null!;
    private AlchemyStationInfo? _station;

    private static AlchemyStateManager Alchemy => GameCore.Instance.AlchemyStateManager;
    private static EventManager Events => GameCore.Instance.EventManager;

    public void Set(AlchemyRecipesData recipe, AlchemyStationInfo? station)
    {
        (_recipe, _station) = (recipe, station);
        var isOwned = Alchemy.IsCollected(recipe.ID);
        var status = isOwned ? station?.State.Status : null;
        _head.Display(recipe.GetProduct(), Translations.Get(Keys.RecipeType(recipe.Type)));
        _lockedPart.Active = _buyButton.Object.Active = !isOwned;
        _processingPart.Active = status == AlchemyStationStatus.InProcess;
        _readyPart.Active = _collectButton.Object.Active = status == AlchemyStationStatus.Ready;
        _ingredients.Object.Active = isOwned && !_processingPart.Active && !_readyPart.Active;
        _craftButton.Object.Active = status == AlchemyStationStatus.None;

        _ingredients.Fill(recipe.GetIngredients(), (CostRowView row, ItemEntry need) => row.Set(need, Alchemy.GetQuantity(need.Item!.ID)));
        _lockedIngredients.Fill(
            recipe.GetIngredients(),
            (AlchemyIngredientIconView view, ItemEntry need) => view.Set(need, Alchemy.GetQuantity(need.Item!.ID)));
        _buyButton.SetPrice(CurrencyType.Hard, recipe.Price);
        if (station == null)
            return;

        if (_readyPart.Active)
            _readyProduct.Set(Alchemy.AlchemyRecipesData[station.State.RecipeID].GetProduct());

        _craftButton.Text = Translations.Get(Keys.Craft) + AlchemyTexts.ConvertTimeToString(station.GetCraftTime(recipe));
        _craftButton.Available = Alchemy.CanCraft(recipe.ID, station.State.UniqueID);
        UpdateTimer();
    }

    public void UpdateTimer()
    {
        if (_station != null)
            _timerText.Text = AlchemyTexts.FormatCountdown(Alchemy.GetTimeLeft(_station));
    }

    protected override void OnCreated()
    {
        _craftButton.OnClick += () => Events.PushEvent(new AlchemyCraftStartedEvent(_recipe.ID, _station!.State.UniqueID));
        _collectButton.OnClick += () => Events.PushEvent(new AlchemyStationItemCollectedEvent(_station!.State));
        _buyButton.OnClick += Buy;
    }

    private void Buy()
    {
        if (Alchemy.TryToBuyRecipe(_recipe.ID))
            AudioController.Instance.PlaySound(UISounds.NpcAcept);
    }
}
