using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Buttons;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Heroes;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>The buttons that buy the displayed hero, or select him as the current one.</summary>
public sealed class HeroSelectionButtonsController : Component
{
    [Content(Required = true)] private HeroBuyButton _buyButton = null!;
    [Content(Required = true)] private PriceButton _selectButton = null!;
    [Content(Required = true)] private HeroBuyingErrorController _errors = null!;

    private string _heroId = "";

    public event Action? OnHeroSelected;

    private static HeroesManager Heroes => GameCore.Instance.HeroesManager;

    public void Set(string heroId)
    {
        _heroId = heroId;
        _buyButton.Set(heroId);
        _selectButton.Object.Active = Heroes.GetHeroState(heroId)!.IsBought;
        _selectButton.Available = heroId != Heroes.CurrentHero;
        _selectButton.Text = Translations.Get(_selectButton.Available ? Keys.Select : Keys.Selected);
    }

    protected override void OnCreated() => _selectButton.OnClick += Select;

    private void Select()
    {
        if (!_errors.CheckCanChangeHero())
            return;

        Heroes.SelectHero(_heroId);
        OnHeroSelected?.Invoke();
    }
}
