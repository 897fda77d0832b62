using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.Dungeons;

/// <summary>The root of a dungeon's template. Each run has a fresh copy; all spawn points below it get the dungeon's strength.</summary>
public class Dungeon : Component
{
    [Content(Required = true)] private Gate _gate = null!;
    [Content(Required = true)] private Transform _playerSpawnPoint = null!;

    private List<EnemySpawnPoint> _enemiesPoints = [];

    public event Action? OnDungeonComplete;

    public string Id => Name;
    public Transform PlayerSpawnPoint => _playerSpawnPoint;
    public bool IsCompleted { get; private set; }

    public void CompleteDungeon()
    {
        IsCompleted = true;
        _gate.OpenGate();
        OnDungeonComplete?.Invoke();
    }

    protected override void OnEnabled()
    {
        IsCompleted = false;
        var multiplier = GameCore.Instance.DungeonsManager.GetDungeonStatsMultiplier(Id);
        _enemiesPoints = Object.GetAllBelow<EnemySpawnPoint>();

        // They join the enemies manager by themselves when they start.
        foreach (var point in _enemiesPoints)
            point.InitStatsMultiplier(multiplier);
    }

    protected override void OnDisabled()
    {
        if (!EnemiesManager.IsInitialized)
            return;

        foreach (var point in _enemiesPoints)
            EnemiesManager.Instance.RemoveSpawnPoint(point);
    }
}
