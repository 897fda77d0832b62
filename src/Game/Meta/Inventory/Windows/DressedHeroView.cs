using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>Shows a hero's 3D model with the worn weapon and armour, in the <see cref="FigureView"/> on the same object.</summary>
public sealed class DressedHeroView : Component
{
    [Content(Required = true)] private CharacterAssetsContainer _heroes = null!;

    /// <summary>The template with the animator and the components that follow the equipment. The hero's model is spawned into it.</summary>
    [Content(Required = true)] private Template _rig = null!;

    private (string Hero, string Skin) _shown;

    public void ShowCurrent() => Show(GameCore.Instance.HeroesManager.CurrentHero, GameCore.Instance.HeroesManager.GetCurrentHeroSkin());

    public void Show(string heroId, string skinId)
    {
        if (_shown == (heroId, skinId))
            return;

        _shown = (heroId, skinId);
        var prefab = _heroes.TryGetPlayerPrefab(heroId, skinId, out var found) ? found : _heroes.GetFallback(heroId);
        Get<FigureView>()!.Show(_rig, rig => prefab.Object.Find("Model")!.Spawn(rig));
    }
}
