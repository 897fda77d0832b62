using System.Numerics;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>The place where one enemy spawns. The object's name is the key of its saved state.</summary>
public class EnemySpawnPoint : Component
{
    [Content(Required = true)] private string _id = "";

    /// <summary>Seconds from the enemy's death until it respawns. With 0 it comes back once the hero has been far away.</summary>
    [Content] private long _respawnTimeInSec = 0;

    /// <summary>Whether the time until the respawn also passes while the game is closed.</summary>
    [Content] private bool _isSaveRespawnState = false;
    [Content] private EnemyRespawnTimer? _enemyRespawnTimer = null;
    [Content] private bool _singleSpawn = false;

    public event Action? OnEnemyDied;

    public virtual string EnemyId => _id;
    public virtual long RespawnTimeInSec => _respawnTimeInSec;

    /// <summary>The enemy never respawns after its death.</summary>
    public bool SingleSpawn => _singleSpawn;
    public Vector3 Position => Transform.Position;

    // Kept by the spawn manager.
    [Content(ByCodeOnly = true)] public EnemyController? SpawnedEnemy { get; set; }
    [Content(ByCodeOnly = true)] public bool IsSpawned { get; set; }
    [Content(ByCodeOnly = true)] public bool NeedRespawnEffect { get; set; }

    /// <summary>
    /// The enemy of a <see cref="SingleSpawn"/> point is dead. This is saved once the player has received all of its loot.
    /// </summary>
    [Content(ByCodeOnly = true)] public bool IsUsedUp { get; set; }

    /// <summary>Factor for the enemy's health and damage.</summary>
    public float Multiplier { get; private set; } = 1;

    protected static EnemySpawnStateManager State => GameCore.Instance.EnemySpawnStateManager;

    public void InitStatsMultiplier(float multiplier) => Multiplier = multiplier;

    public void OnEnemyDead()
    {
        NeedRespawnEffect = true;
        if (_isSaveRespawnState)
            SaveRespawnState();

        SaveProgressionState();
        OnEnemyDied?.Invoke();
    }

    public void SaveRespawnState()
    {
        State.AddEnemyDeathTimeState(Name);
        _enemyRespawnTimer?.ActivateTimerText(Name, RespawnTimeInSec);
    }

    public void ResetRespawnState()
    {
        if (_isSaveRespawnState)
            State.ResetEnemyDeathTimeState(Name);
    }

    protected virtual void SaveProgressionState() { }

    protected override void OnStarted()
    {
        GameCore.Instance.EventManager.SubscribeTo<EnemyMetaControllerInitialized>(OnInitialized);
        if (EnemiesManager.IsInitialized)
            OnInitialized(default);

        if (_enemyRespawnTimer != null && State.TryGetRestOfTimeToSpawn(Name, RespawnTimeInSec, out _))
            _enemyRespawnTimer.ActivateTimerText(Name, RespawnTimeInSec);
    }

    protected override void OnDestroyed()
    {
        SpawnedEnemy = null;
        if (EnemiesManager.IsInitialized)
            EnemiesManager.Instance.RemoveSpawnPoint(this);
    }

    private void OnInitialized(EnemyMetaControllerInitialized e) => EnemiesManager.Instance.AddSpawnPoint(this);
}
