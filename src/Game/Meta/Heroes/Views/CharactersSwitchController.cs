using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Windows;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>Updates the hero's 3D model on the heroes' page when the player selects another hero or skin there.</summary>
public sealed class CharactersSwitchController : Component
{
    public void SwapToHero(string heroId, string skinId)
    {
        if (IsLive)
            Get<DressedHeroView>()!.Show(heroId, skinId);
    }

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<HeroChangedEvent>(OnHeroChanged);
        GameCore.Instance.EventManager.SubscribeTo<HeroSkinSelectedEvent>(OnSkinSelected);
    }

    private void OnHeroChanged(HeroChangedEvent e) =>
        SwapToHero(e.HeroId, GameCore.Instance.HeroesManager.GetHeroState(e.HeroId)!.SelectedSkin!);

    private void OnSkinSelected(HeroSkinSelectedEvent e) => SwapToHero(e.HeroId, e.SkinId);
}
