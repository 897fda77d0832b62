using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>All recipes, for one cauldron: first those that the player has, then those that he can buy.</summary>
public sealed class AlchemyRecipesListView : Component
{
    [Content(Required = true)] private ListView _list = null!;
    [Content(Required = true)] private AlchemyRecipesFilterGroup _filterGroup = null!;
    [Content(Required = true)] private AlchemyRecipeInfoView _infoView = null!;

    private AlchemyStationInfo? _station;

    private static AlchemyStateManager Alchemy => GameCore.Instance.AlchemyStateManager;

    /// <summary>Lists the recipes for this station and resets the filter.</summary>
    /// <param name="station">Null if the player's level allows no station.</param>
    public void Set(AlchemyStationInfo? station)
    {
        _station = station;
        _filterGroup.Choose(AlchemyRecipeType.None);
    }

    public void UpdateTimer() => _infoView.UpdateTimer();

    protected override void OnCreated() => _filterGroup.OnButtonClicked += Fill;

    private void Fill(AlchemyRecipeType filter)
    {
        var recipes = Alchemy.CollectedRecipesInfo.Concat(Alchemy.NotCollectedRecipesInfo).Select(recipe => recipe.Data)
            .Where(recipe => filter == AlchemyRecipeType.None || recipe.Type == filter);
        _list.Fill(
            recipes,
            (AlchemyRecipeView view, AlchemyRecipesData recipe) => view.Set(recipe, _station),
            onClick: ShowInfo);
        _infoView.Object.Active = _list.Count > 0;
    }

    private void ShowInfo(AlchemyRecipesData recipe)
    {
        _infoView.Set(recipe, _station);
        for (var i = 0; i < _list.Count; i++)
            _list.ViewAt<AlchemyRecipeView>(i).SetChosen(i == _list.SelectedIndex);
    }
}
