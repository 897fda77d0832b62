using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Everything that puts an enemy on the field goes through here, and everything that concerns all of them.</summary>
public sealed class EnemiesManager : SceneSingleton<EnemiesManager>, IUpdate
{
    private const float DividingRadius = 0.5f;

    private readonly EnemyTargetSelector _closestTargetSelector = new();
    private PlayerController? _playerController;
    private EventManager? _eventManager;
    private EnemySpawnManager? _enemySpawnManager;

    public static bool IsInitialized { get; private set; }

    /// <summary>Who is on the field, in the order of their coming. Empty before <see cref="Initialize"/>.</summary>
    public IReadOnlyList<EnemyController> Enemies => _enemySpawnManager?.Controllers ?? (IReadOnlyList<EnemyController>)[];
    public PlayerController Hero => _playerController ?? throw new InvalidOperationException("There is no hero yet");

    public void Initialize(PlayerController playerController)
    {
        (_playerController, _eventManager) = (playerController, GameCore.Instance.EventManager);
        _enemySpawnManager = new EnemySpawnManager(this);
        playerController.BaseHealthCharacteristic.Died += OnPlayerDied;
        playerController.BaseHealthCharacteristic.RiseFinished += OnPlayerRisen;
        _eventManager.SubscribeTo<SummonMonsterEvent>(OnSummonEnemy);
        IsInitialized = true;
        _eventManager.PushEvent<EnemyMetaControllerInitialized>();
    }

    public void Update()
    {
        if (_playerController.Exists())
            _enemySpawnManager?.Update(_playerController.Transform.Position);
    }

    /// <summary>Null when nobody is within the range, which is measured to their bodies.</summary>
    public EnemyController? GetClosestEnemy(
        Vector3 position, float range) => _closestTargetSelector.GetClosestTargetFrom(Enemies, position, range);

    /// <summary>Measured to their feet. Nobody is near while there is no hero.</summary>
    public bool IsHeroNearAny(float range)
    {
        if (!_playerController.Exists())
            return false;

        var position = _playerController.Transform.Position;
        for (var i = 0; i < Enemies.Count; i++)
        {
            var enemy = Enemies[i];
            if (enemy.IsAlive && !enemy.IsIgnoring && Vector3.DistanceSquared(enemy.Transform.Position, position) < range * range)
                return true;
        }

        return false;
    }

    /// <param name="multiplier">Of its health and its damage.</param>
    public Task<EnemyController> SpawnAsync(
        string id, Vector3 position, float multiplier) => _enemySpawnManager!.SpawnAsync(id, position, multiplier);

    /// <summary>Sets a dying enemy's children free, if it has any.</summary>
    public async Task TryToDivide(EnemyController enemyController)
    {
        if (!enemyController.EnemySetting.IsDividing)
            return;

        enemyController.Divide();
        var (position, origin) = (enemyController.Transform.Position, enemyController.Origin);
        foreach (var id in enemyController.EnemySetting.DividingResultEnemiesId)
        {
            var offset = VisualRandom.InUnitCircle() * DividingRadius;
            enemyController.DivideOnEnemy(await SpawnOffspringAsync(id, position + new Vector3(offset.X, 0, offset.Y), origin));
        }
    }

    public void AddSpawnPoint(EnemySpawnPoint point) => _enemySpawnManager!.AddSpawnPoint(point);
    public void RemoveSpawnPoint(EnemySpawnPoint point) => _enemySpawnManager?.RemoveSpawnPoint(point);
    public void SpawnEffectOnSpawn(Vector3 position) => _enemySpawnManager!.PlaySpawnEffect(position);

    /// <summary>All die, without rewards.</summary>
    public void ClearSpawnManager() => _enemySpawnManager!.ClearEnemies();

    public void SetFullHealthToAllEnemy()
    {
        foreach (var enemy in Enemies)
        {
            if (enemy.IsAlive)
                enemy.SetFullHealth();
        }
    }

    /// <summary>All stand still, or go on with what they did.</summary>
    public void ToggleFreeze(bool state)
    {
        foreach (var enemy in Enemies)
            enemy.ToggleFreeze(state);
    }

    public void StopMovement()
    {
        foreach (var enemy in Enemies)
            enemy.StopMovement();
    }

    public void RemoveEffectsFromEnemies()
    {
        foreach (var enemy in Enemies)
            enemy.RemoveEffects();
    }

    protected override void Unsubscribe()
    {
        IsInitialized = false;
        _enemySpawnManager?.ClearEnemies();
        if (_playerController is { Model: not null })
        {
            _playerController.BaseHealthCharacteristic.Died -= OnPlayerDied;
            _playerController.BaseHealthCharacteristic.RiseFinished -= OnPlayerRisen;
        }
    }

    private async Task<EnemyController> SpawnOffspringAsync(string id, Vector3 position, EnemyOrigin parent)
    {
        var enemy = await SpawnAsync(id, position, 1);
        enemy.Origin = parent == EnemyOrigin.Ordered ? EnemyOrigin.Ordered : EnemyOrigin.Stray;
        return enemy;
    }

    private void OnPlayerDied(HitType type, HitInfo hitInfo)
    {
        StopMovement();
        ToggleFreeze(true);
        SetFullHealthToAllEnemy();
        RemoveEffectsFromEnemies();
        EnemyController.ReportEncounter(_eventManager!, hitInfo.Character, isWin: false);
        (hitInfo.Character as Enemy)?.ResetCharacteristics();
    }

    private void OnPlayerRisen() => ToggleFreeze(false);

    /// <summary>Whoever can call minions answers, the first to have come.</summary>
    private void OnSummonEnemy(SummonMonsterEvent e)
    {
        if (Enemies.FirstOrDefault(enemy => enemy.EnemySetting.IsCallMinions) is not { } summoner)
            return;

        foreach (var id in summoner.EnemySetting.DividingResultEnemiesId)
        {
            if (Enemies.Count(enemy => enemy.AssetId == id) < e.MaxAmountOnScene)
                SpawnOffspringAsync(id, e.Position, summoner.Origin).Forget(this);
        }
    }
}
