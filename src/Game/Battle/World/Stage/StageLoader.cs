using Embermoor.Battle.Actors.Breakables;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Pets;
using Embermoor.Battle.Actors.Visitors;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.World.Stage;

/// <summary>
/// Prepares the field when a chapter is loaded: connects the hero to enemies, projectiles, pets and visitors, removes what was there, and
/// places him.
/// </summary>
public sealed class StageLoader : Component
{
    [Content(Required = true)] private EnemiesManager _enemiesController = null!;
    [Content(Required = true)] private ProjectileManager _projectileManager = null!;
    [Content(Required = true)] private PlayerSpawner _playerSpawner = null!;
    [Content(Required = true)] private PetBattleController _petBattleController = null!;
    [Content(Required = true)] private BreakableObjectsController _breakableObjectsController = null!;
    [Content(Required = true)] private NpcMetaController _npcController = null!;

    public void Init(PlayerController playerController, IIdentifiableSpawnFactory<ProjectileController> projectileFactory,
        IIdentifiableSpawnFactory<BattleAssetItem> battleAssetItemFactory)
    {
        var core = GameCore.Instance;
        var projectiles = new IdentifiableComponentPoolTable<ProjectileController>(projectileFactory, "Projectiles", UntilDestroyed);
        _projectileManager.Initialize(projectiles, core.EventManager, core.ActiveEffectsManager);
        _npcController.UnSubscribe();
        _npcController.Init(core.EventManager, core.BattleManager);
        playerController.SetEnemiesManager(_enemiesController);
        playerController.Initialize(core.BattleManager.Player, core.CharacteristicsManager);
        _enemiesController.Initialize(playerController);
        _playerSpawner.Initialize(playerController);
        _petBattleController.Initialize(playerController, battleAssetItemFactory);
        _breakableObjectsController.Initialize(playerController);
    }

    public async Task LoadLevelAsync()
    {
        var core = GameCore.Instance;
        _npcController.HideAllNpc();
        await _projectileManager.DeSpawnAllAsync();
        _enemiesController.ClearSpawnManager();
        _playerSpawner.SpawnPlayer(core.BattleManager.HasSpawnOnEntry);
        _playerSpawner.OnStageLoaded();
        _npcController.OnStageLoaded();
        core.EventManager.PushEvent<StageLoadedEvent>();
        core.EventManager.PushEvent(new GameLoaded(LoadingTimer.Stop()));
    }
}
