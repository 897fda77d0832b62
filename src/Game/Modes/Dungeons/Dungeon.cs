using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.Dungeons;

/// <summary>The root of a dungeon's template. Each run has a fresh copy; all spawn points below it get the dungeon's strength.</summary>
public class Dungeon : Component
{
    /// <summary>Or whoever still holds the key would be outside before the master has fallen and his treasure lies there.</summary>
    private const double SecondsUntilOpen = 2;

    [Content(Required = true)] private Gate _gate = null!;
    [Content(Required = true)] private Transform _playerSpawnPoint = null!;

    /// <summary>Its light and its ground, which are drawn in place of the chapter's.</summary>
    [Content(Required = true)] private SceneObject _surroundings = null!;

    public event Action? OnDungeonComplete;

    public string Id => Name;
    public Transform PlayerSpawnPoint => _playerSpawnPoint;
    public bool IsCompleted { get; private set; }

    public void CompleteDungeon()
    {
        IsCompleted = true;
        After(SecondsUntilOpen, _gate.OpenGate);
        OnDungeonComplete?.Invoke();
    }

    public void HideSurroundings() => _surroundings.Active = false;

    /// <summary>Its monsters go with it.</summary>
    public void Remove()
    {
        foreach (var point in Object.GetAllInChildren<EnemySpawnPoint>())
            EnemiesManager.Instance.RemoveSpawnPoint(point);

        Object.Destroy();
    }

    protected override void OnEnabled()
    {
        IsCompleted = false;
        var multiplier = GameCore.Instance.DungeonsManager.GetDungeonStatsMultiplier(Id);

        // They join the enemies manager by themselves, when they start.
        foreach (var point in Object.GetAllInChildren<EnemySpawnPoint>())
            point.InitStatsMultiplier(multiplier);
    }
}
