using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Heroes.Skins;

/// <summary>The pop-up with the skins of one hero. Selecting a skin only previews it on the hero's 3D model.</summary>
public sealed class HeroesSkinsLayoutController : FramedPopUp
{
    [Content(Required = true)] private HeroesSkinsSelectorController _selectorController = null!;
    [Content(Required = true)] private HeroesSkinsLayoutButtonsController _buttonsController = null!;
    [Content(Required = true)] private Image _portrait = null!;
    [Content(Required = true)] private Label _nameLabel = null!;
    [Content(Required = true)] private Label _heroLabel = null!;
    [Content(Required = true)] private Label _descriptionLabel = null!;

    private string _heroId = "";

    private static GameCore Game => GameCore.Instance;

    public void Show(string heroId)
    {
        _heroId = heroId;
        ShowRequest();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        RefreshOn<SkinChangedEvent>();
        RefreshOn<SkinBoughtEvent>();
        RefreshOn<HeroBoughtEvent>();
        RefreshOn<HeroSkinSelectedEvent>();
        _selectorController.OnSelect += skinId => Game.EventManager.PushEvent(new HeroSkinSelectedEvent(_heroId, skinId));
    }

    protected override Task ProcessShowAsync()
    {
        var worn = Game.HeroesManager.GetHeroState(_heroId)!.SelectedSkin!;
        _selectorController.Set(Game.HeroesSkinsManager.GetSkinsByHeroId(_heroId)!, worn);
        return base.ProcessShowAsync();
    }

    protected override void Refresh()
    {
        var skin = Game.HeroesSkinsManager.GetSkinData(_selectorController.SelectedItem)!;
        _selectorController.Refresh();
        _portrait.Picture = ItemSlotExtensions.GetIconHero(skin.ID);
        (_nameLabel.Text, _descriptionLabel.Text) = (Translate(skin.NameKey), Translate(skin.DescriptionKey));
        _heroLabel.Text = Translate(Game.HeroesManager.GetHeroData(_heroId).Name);
        _buttonsController.Setup(skin);
    }
}
