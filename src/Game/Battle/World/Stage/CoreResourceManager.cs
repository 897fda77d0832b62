using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Creates the hero in the core scene, which all chapters share, and preloads the chapter's enemies.</summary>
public sealed class CoreResourceManager : Component
{
    [Content(Required = true)] private CharacterAssetsContainer _characterAssetsContainer = null!;

    /// <summary>The hero's object. It stays inactive until the battle scene is set up.</summary>
    [Content(ByCodeOnly = true)]
    public PlayerController? PlayerController { get; set; }

    /// <summary>Creates the hero at once. The task ends when the enemies of the chapter are loaded.</summary>
    public Task LoadResourcesAsync()
    {
        if (!PlayerController.Exists())
            PlayerController = MakeHero();

        return Scenes.Find<SpawnsPreloader>()?.PreloadAsync() ?? Task.CompletedTask;
    }

    private PlayerController MakeHero()
    {
        var heroes = GameCore.Instance.HeroesManager;
        var (hero, skin) = (heroes.CurrentHero, heroes.GetCurrentHeroSkin());
        if (!_characterAssetsContainer.TryGetPlayerPrefab(hero, skin, out var prefab))
        {
            Debug.LogError($"There is no figure for hero \"{hero}\" in skin \"{skin}\"");
            prefab = _characterAssetsContainer.GetFallback(hero);
        }

        return prefab.Spawn();
    }
}
