using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Ties the hero to everything on the field once, and clears the field for each stage.</summary>
public sealed class StageLoader : Component
{
    [Content(Required = true)] private PlayerSpawner _playerSpawner = null!;

    public void Init(PlayerController playerController)
    {
        var core = GameCore.Instance;
        playerController.Initialize(core.BattleManager.Player, core.CharacteristicsManager);
        _playerSpawner.Initialize(playerController);
    }

    public Task LoadLevelAsync()
    {
        var core = GameCore.Instance;
        _playerSpawner.SpawnPlayer(core.BattleManager.HasSpawnOnEntry);
        _playerSpawner.OnStageLoaded();
        core.EventManager.PushEvent<StageLoadedEvent>();
        core.EventManager.PushEvent(new GameLoaded(LoadingTimer.Stop()));
        return Task.CompletedTask;
    }
}
