using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.Meta.Heroes.Skins;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>
/// The heroes' page of the inventory. Selecting a card only previews the hero; the battle is reloaded when the current hero or his skin has
/// changed.
/// </summary>
public sealed class CharacterSelectLayoutController : FramedPopUp
{
    [Content(Required = true)] private SceneObject _sheet = null!;
    [Content(Required = true)] private HeroesSelectorController _heroesSelector = null!;
    [Content(Required = true)] private HeroInfoController _infoController = null!;
    [Content(Required = true)] private HeroUpgradeLayoutController _characterUpgrade = null!;
    [Content(Required = true)] private HeroSelectionButtonsController _buttonsController = null!;
    [Content(Required = true)] private SkinsLayoutButton _skinsButton = null!;
    [Content(Required = true)] private HeroesSkinsLayoutController _skinsLayoutController = null!;

    /// <summary>The hero and the skin with which the battle was last loaded.</summary>
    private (string Hero, string Skin) _spawned;

    private static HeroesManager Heroes => GameCore.Instance.HeroesManager;
    private static EventManager Events => GameCore.Instance.EventManager;
    private static (string Hero, string Skin) Current => (Heroes.CurrentHero, Heroes.GetCurrentHeroSkin());

    protected override void OnCreated()
    {
        base.OnCreated();
        RefreshOn<HeroBoughtEvent>();
        RefreshOn<HeroUpgradedEvent>();
        RefreshOn<HeroChangedEvent>();
        Own(ConsumableChanges.Subscribe(WindowFrame.Invalidate));
        _heroesSelector.OnSelect += Preview;
        _buttonsController.OnHeroSelected += ReloadIfChanged;
        _skinsButton.OnClick += ShowSkins;
        _skinsLayoutController.Hidden += OnSkinsClosed;
    }

    protected override Task ProcessShowAsync()
    {
        _spawned = Current;
        _heroesSelector.Set(Heroes.GetHeroesId(), Heroes.CurrentHero);
        Events.PushEvent(new SetPetVisibilityEvent(false));
        return base.ProcessShowAsync();
    }

    protected override void Refresh()
    {
        var heroId = _heroesSelector.SelectedItem;
        _heroesSelector.Refresh();
        _infoController.Set(heroId);
        _characterUpgrade.SetInfo(heroId);
        _buttonsController.Set(heroId);
        _skinsButton.Set(heroId);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Preview(Heroes.CurrentHero);
        Events.PushEvent(new SetPetVisibilityEvent(true));
        ReloadIfChanged();
    }

    private static void Preview(string heroId) => Events.PushEvent(new HeroChangedEvent(heroId));

    private void ShowSkins()
    {
        _sheet.SetHidden(_skinsLayoutController, true);
        _skinsLayoutController.Show(_heroesSelector.SelectedItem);
    }

    private void OnSkinsClosed()
    {
        _sheet.SetHidden(_skinsLayoutController, false);
        Preview(_heroesSelector.SelectedItem);
    }

    private void ReloadIfChanged()
    {
        if (_spawned == Current)
            return;

        _spawned = Current;
        Events.PushEvent<HeroGlobalChangedEvent>();
    }
}
