using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Heroes.Skins;

/// <summary>
/// Opens the skins of a hero. Hidden for a hero with only one skin, and until the store opens or the player has won a skin.
/// </summary>
public sealed class SkinsLayoutButton : Component
{
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private SceneObject _notification = null!;

    public event Action? OnClick
    {
        add => _button.OnClick += value;
        remove => _button.OnClick -= value;
    }

    private static GameCore Game => GameCore.Instance;

    public static bool HasNewSkins(string heroId) => IsOpen(heroId) && Game.HeroesSkinsManager.AreNewSkinsAvailableForHero(heroId);

    public void Set(string heroId)
    {
        Object.SetHidden(this, !IsOpen(heroId));
        _notification.Active = HasNewSkins(heroId);
    }

    private static bool IsOpen(string heroId) => Game.HeroesSkinsManager.GetSkinsByHeroId(heroId) is { Count: > 1 } skins
        && (Game.ShowAdvertisingManager.IsStoreOpen || skins.Count(Game.HeroesSkinsManager.IsBought) > 1);
}
