using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Meta.Heroes.Views;

namespace Embermoor.Meta.Heroes.Skins;

public sealed class HeroesSkinsSelectorController : BaseSelectorController
{
    private static HeroesSkinsManager Skins => GameCore.Instance.HeroesSkinsManager;

    protected override void SetView(HeroCardView view, string id)
    {
        var (heroes, skin) = (GameCore.Instance.HeroesManager, Skins.GetSkinData(id)!);
        var frame = heroes.IsDefaultSkin(skin) ? heroes.GetHeroData(skin.TargetHeroId).FrameType : "Legendary";
        var isWorn = heroes.GetHeroState(skin.TargetHeroId)!.SelectedSkin == id;
        view.Set(id, frame, Translations.Get(skin.NameKey), Skins.IsBought(id), isWorn);
        view.SetBadges(isNew: !Skins.IsDiscovered(id), canUpgrade: false);
    }

    protected override void Discover(string id) => Skins.OnSkinDiscovered(id);
}
