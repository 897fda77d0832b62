using System.Numerics;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>Spawns the enemies of the spawn points near the hero, and removes them when he has left.</summary>
public sealed class EnemySpawnManager(EnemiesManager manager)
{
    private const float WidthBorder = 31, HeightMinBorder = 36, HeightMaxBorder = 43;
    private const int FramesToUpdateSpawnPoints = 2;

    /// <summary>Milliseconds until a failed spawn is tried again.</summary>
    private const long PauseAfterFailure = 10_000;
    private const string SpawnEffect = "[FX]_EnemySpawn";

    private readonly LazyAssetFactory _factory = new();
    private readonly EnemySpawnStateManager _state = GameCore.Instance.EnemySpawnStateManager;
    private readonly List<EnemyController> _controllers = [];

    /// <summary>Spawn points whose enemy is on the field, or may spawn as soon as the hero is near.</summary>
    private readonly HashSet<EnemySpawnPoint> _timelySpawnPoints = [];

    /// <summary>
    /// Spawn points whose enemy is dead, by the time of its respawn in milliseconds on the clock of <see cref="GetSteadyTime"/>.
    /// </summary>
    private readonly SortedList<long, EnemySpawnPoint> _pendingRespawnPoints = [];

    /// <summary>For each enemy on the field, the action that takes it off the list and unsubscribes from its events.</summary>
    private readonly Dictionary<EnemyController, Action> _farewells = [];
    private EnemySpawnPoint? _processingSpawn;
    private long _lastClockTime, _steadyTime;

    private IdentifiableComponentPoolTable<AssetItem> PoolTable => field ??= new(_factory, "Enemies", manager.UntilDestroyed);

    /// <summary>All living enemies in the order of spawning.</summary>
    public IReadOnlyList<EnemyController> Controllers => _controllers;

    /// <summary>Called each frame. Spawns the enemy of one spawn point at most, and removes that of one at most.</summary>
    public void Update(Vector3 heroPosition)
    {
        if (Frame.Count % FramesToUpdateSpawnPoints != 0)
            return;

        TakeTimelyPoints();
        EnemySpawnPoint? toSpawn = null, toClear = null;
        foreach (var point in _timelySpawnPoints)
        {
            // Both have to be out of view. If only the enemy had strayed away, it would respawn at once.
            if (point.SpawnedEnemy is { } enemy)
                toClear ??= IsInView(heroPosition, enemy.Transform.Position) || IsInView(heroPosition, point.Position) ? null : point;
            else if (!IsInView(heroPosition, point.Position))
                // A dead enemy without a respawn time comes back on the hero's next visit.
                point.IsSpawned = point == _processingSpawn;
            else if (!point.IsSpawned && !IsUsedUp(point))
                toSpawn ??= point;
        }

        if (toClear != null)
            ClearSpawnPoint(toClear);

        if (toSpawn != null && _processingSpawn == null)
            ProcessSpawnAsync(toSpawn).Forget(toSpawn);

        ClearStray(heroPosition);
    }

    public void AddSpawnPoint(EnemySpawnPoint point)
    {
        if (_state.TryGetDeathTime(point.Name) == 0)
        {
            _timelySpawnPoints.Add(point);
            return;
        }

        _state.TryGetRestOfTimeToSpawn(point.Name, point.RespawnTimeInSec, out var rest);
        if (!_pendingRespawnPoints.ContainsValue(point))
            AddPendingRespawn(point, rest * 1000);
    }

    public void RemoveSpawnPoint(EnemySpawnPoint point)
    {
        if (!_timelySpawnPoints.Remove(point) && _pendingRespawnPoints.IndexOfValue(point) is >= 0 and var place)
            _pendingRespawnPoints.RemoveAt(place);

        ClearSpawnPoint(point);
    }

    /// <summary>Spawns an enemy that belongs to no spawn point, with a factor for its health and damage.</summary>
    public Task<EnemyController> SpawnAsync(string id, Vector3 position, float multiplier) => SpawnAsync(id, position, multiplier, null);

    /// <summary>Plays the effect of a spawning enemy, unless the position is off the screen.</summary>
    public void PlaySpawnEffect(Vector3 position)
    {
        if (Camera.Main is not { } camera || IsOnScreen(camera.ToScreen(position)))
            EnvironmentEffectMetaController.Instance.SpawnParticle(SpawnEffect, position, Quaternion.Identity);

        static bool IsOnScreen(Vector2 place) => place.X >= 0 && place.X <= Screen.Width && place.Y is >= 0 and <= Screen.Height;
    }

    /// <summary>Kills all enemies without rewards. Their spawn points may spawn them again.</summary>
    public void ClearEnemies()
    {
        foreach (var enemy in _controllers.ToArray())
        {
            _farewells[enemy]();
            Leave(enemy);
            if (enemy.Exists())
                enemy.ProcessDie();
        }

        _factory.ClearCache();
        foreach (var point in _timelySpawnPoints)
            point.IsSpawned = point == _processingSpawn;
    }

    public static bool IsInView(Vector3 centre, Vector3 place) =>
        MathF.Abs(place.X - centre.X) <= WidthBorder && place.Z - centre.Z is >= -HeightMinBorder and <= HeightMaxBorder;

    private void TakeTimelyPoints()
    {
        var now = GetSteadyTime();
        while (_pendingRespawnPoints.Count > 0 && _pendingRespawnPoints.GetKeyAtIndex(0) <= now)
        {
            _timelySpawnPoints.Add(_pendingRespawnPoints.GetValueAtIndex(0));
            _pendingRespawnPoints.RemoveAt(0);
        }
    }

    /// <summary>
    /// The time in milliseconds on a clock that only goes forward, so that setting the computer's clock back doesn't delay respawns.
    /// </summary>
    private long GetSteadyTime()
    {
        var clockTime = _state.GetCurrentTime();
        _steadyTime += Math.Max(0, clockTime - _lastClockTime);
        _lastClockTime = clockTime;
        return _steadyTime;
    }

    private bool IsUsedUp(EnemySpawnPoint point) => point.IsUsedUp || (point.SingleSpawn && _state.IsSingleSpawn(point.Name));

    private void ClearStray(Vector3 heroPosition)
    {
        for (var i = 0; i < _controllers.Count; i++)
        {
            if (_controllers[i].Origin != EnemyOrigin.Stray || IsInView(heroPosition, _controllers[i].Transform.Position))
                continue;

            _controllers[i].DisableAndReturnToPool();
            return;
        }
    }

    private async Task ProcessSpawnAsync(EnemySpawnPoint point)
    {
        _processingSpawn = point;
        point.IsSpawned = true;
        try
        {
            if (point.NeedRespawnEffect)
                PlaySpawnEffect(point.Position);

            point.NeedRespawnEffect = false;
            await Frame.End(manager.UntilDestroyed);
            await SpawnAsync(point.EnemyId, point.Position, point.Multiplier, point);
        }
        catch (Exception error) when (error is not OperationCanceledException && _timelySpawnPoints.Contains(point))
        {
            // Try again later, or the spawn point would stay empty.
            point.IsSpawned = false;
            AddPendingRespawn(point, PauseAfterFailure);
            throw;
        }
        finally
        {
            _processingSpawn = null;
        }
    }

    private async Task<EnemyController> SpawnAsync(string id, Vector3 position, float multiplier, EnemySpawnPoint? point)
    {
        var item = await PoolTable.GetItemAsync(id);
        var enemy = item?.Get<EnemyController>() ?? throw new InvalidOperationException($"Missing EnemyController: {id}");
        try
        {
            // The scene or the spawn point may have been removed while the enemy was loaded.
            if (manager.IsDestroyed || point != null && !_timelySpawnPoints.Contains(point))
                throw new OperationCanceledException();

            enemy.Transform.Position = position;
            enemy.Init(GameCore.Instance.BattleManager.EnemyFactory.CreateEnemy(id, enemy.EnemySetting, multiplier));
        }
        catch
        {
            item!.ReturnToPool();
            throw;
        }

        Follow(enemy, point);
        enemy.StartAI();
        return enemy;
    }

    private void Follow(EnemyController enemy, EnemySpawnPoint? point)
    {
        _controllers.Add(enemy);
        _farewells[enemy] = Forget;
        enemy.Died += OnDied;
        enemy.Disabled += OnDisabled;
        // Saved only when the player has all of its loot. If the game closes before that, the enemy spawns again and nothing is lost.
        enemy.OnLootSettled = point is { SingleSpawn: true, Name: var name } ? () => _state.MarkAsSingleSpawn(name) : null;
        if (point != null)
        {
            point.ResetRespawnState();
            point.SpawnedEnemy = enemy;
            enemy.Origin = EnemyOrigin.SpawnPoint;
        }

        void OnDied()
        {
            Forget();
            manager.TryToDivide(enemy).Forget(enemy);
            if (point.Exists())
                OnPointEnemyDied(point);
        }

        void OnDisabled()
        {
            Forget();
            Leave(enemy);
            if (point != null)
                point.IsSpawned = false;
        }

        void Forget()
        {
            _controllers.Remove(enemy);
            _farewells.Remove(enemy);
            enemy.Died -= OnDied;
            enemy.Disabled -= OnDisabled;
            if (point != null)
                point.SpawnedEnemy = null;
        }
    }

    private void OnPointEnemyDied(EnemySpawnPoint point)
    {
        var delay = point.RespawnTimeInSec;
        point.OnEnemyDead();
        point.IsUsedUp = point.SingleSpawn;
        if (delay <= 0)
            return;

        point.IsSpawned = false;
        AddPendingRespawn(point, delay * 1000);
    }

    /// <summary>Removes an enemy that leaves the field from the run's <c>EnemyFactory</c>, without rewards.</summary>
    private static void Leave(EnemyController enemy)
    {
        if (GameCore.Instance.Exists())
            GameCore.Instance.BattleManager.EnemyFactory.Remove(enemy.Character);
    }

    private static void ClearSpawnPoint(EnemySpawnPoint point)
    {
        point.SpawnedEnemy?.DisableAndReturnToPool();
        point.IsSpawned = false;
    }

    private void AddPendingRespawn(EnemySpawnPoint point, long delay)
    {
        _timelySpawnPoints.Remove(point);
        var due = GetSteadyTime() + delay;
        while (_pendingRespawnPoints.ContainsKey(due))
            due++;

        _pendingRespawnPoints.Add(due, point);
    }
}
