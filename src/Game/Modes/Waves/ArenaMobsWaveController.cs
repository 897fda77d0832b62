using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Pickups;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Waves.Views;

namespace Embermoor.Modes.Waves;

/// <summary>The root of an arena's template. It sets a wave's monsters free and follows them, and their children, to their end.</summary>
public sealed class ArenaMobsWaveController : Component
{
    /// <summary>Whatever is this near belongs to the arena.</summary>
    private const float Reach = 40;

    [Content(Required = true)] private Transform _playerStartPoint = null!;
    [Content(Required = true)] private List<Transform> _mobSpawnPoints = null!;

    private readonly List<EnemyController> _enemies = [];
    private bool _isBossWave;

    public string ArenaId { get; private set; } = "";
    public Vector3 PlayerSpawnPosition => _playerStartPoint.Position;

    private static MobsWaveWindow Window => MobsWaveWindow.Instance;

    /// <summary>A wave's monsters may live in a land that isn't on this device yet. False when it can't be had now.</summary>
    public static async Task<bool> TryFetchMobsAsync(MobsWaveData wave)
    {
        var bundles = GameCore.Instance.CoreLogicManager.BundlesLoader;
        foreach (var id in wave.Mobs.Keys)
        {
            await bundles.PreloadAsync(id);
            if (bundles.Exist(id) && !bundles.IsDownloaded(id))
                return false;

            await Content.LoadAsync<Template>(id);
        }

        return true;
    }

    public void Init(string arenaId, Vector3 position) => (ArenaId, Transform.Position) = (arenaId, position);

    /// <summary>Ends when the wave is beaten.</summary>
    public async Task StartWaveAsync(MobsWaveData wave, bool bossWave, CancellationToken token)
    {
        if (bossWave && wave.Mobs.Count != 1)
            throw new InvalidOperationException("Boss Wave must have only 1 enemy Id");

        _isBossWave = bossWave;
        await SpawnMobsAsync(wave.Mobs, wave.EnemiesMultiplier, token);
        await Frame.UntilPhysics(AllMobsKilled, token);
        ReleaseBossBar();
    }

    /// <summary>Also ends the boss's music.</summary>
    public void ReleaseBossBar()
    {
        if (!_isBossWave)
            return;

        _isBossWave = false;
        foreach (var enemy in _enemies)
            enemy.UnsetBossHpBar();
    }

    /// <summary>Its monsters go with it, and what they have dropped goes to the hero.</summary>
    public void Remove()
    {
        ReleaseBossBar();
        RemoveEnemies();
        foreach (var loot in Scenes.FindAll<EquipmentLootController>().Where(IsInside))
            loot.CollectInstantly();

        Object.Active = false;
        Object.Destroy();
    }

    private async Task SpawnMobsAsync(IReadOnlyDictionary<string, int> mobs, float multiplier, CancellationToken token)
    {
        foreach (var (number, id) in mobs.SelectMany(mob => Enumerable.Repeat(mob.Key, mob.Value)).Index())
        {
            var offset = VisualRandom.InUnitCircle();
            var position = _mobSpawnPoints[number % _mobSpawnPoints.Count].Position + new Vector3(offset.X, 0, offset.Y);
            var enemy = await EnemiesManager.Instance.SpawnAsync(id, position, multiplier);
            if (token.IsCancellationRequested)
                enemy.DisableAndReturnToPool();

            token.ThrowIfCancellationRequested();
            EnemiesManager.Instance.SpawnEffectOnSpawn(position);
            Follow(enemy);
            if (_isBossWave)
                enemy.SetBossHpBar();
        }
    }

    /// <summary>Not only those of the wave: a boss may have called for help.</summary>
    private void RemoveEnemies()
    {
        foreach (var enemy in _enemies.ToArray())
            Unfollow(enemy);

        foreach (var enemy in EnemiesManager.Instance.Enemies.Where(IsInside).ToArray())
            enemy.DisableAndReturnToPool();
    }

    private bool IsInside(Component other) => Vector3.Distance(other.Transform.Position, Transform.Position) < Reach;

    private bool AllMobsKilled() => _enemies.TrueForAll(IsBeaten);

    /// <summary>The children of one that splits come some frames after its death.</summary>
    private static bool IsBeaten(EnemyController enemy) => !enemy.IsAlive
        && (!enemy.EnemySetting.IsDividing || enemy.DividedEnemies.Count >= enemy.EnemySetting.DividingResultEnemiesId.Count);

    private void Follow(EnemyController enemy)
    {
        _enemies.Add(enemy);
        enemy.IsHunter = true;
        enemy.OnDivided += Follow;
        enemy.Died += OnDied;
        enemy.DieFinished += Unfollow;
        Window.AddTotalEnemiesCount();
    }

    private void Unfollow(EnemyController enemy)
    {
        _enemies.Remove(enemy);
        enemy.OnDivided -= Follow;
        enemy.Died -= OnDied;
        enemy.DieFinished -= Unfollow;
    }

    private void OnDied() => Window.AddKilledEnemiesCount();
}
