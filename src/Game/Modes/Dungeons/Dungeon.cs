using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.Dungeons;

/// <summary>
/// The root of a dungeon's template, which is spawned anew each time the hero enters. All spawn points below it get the dungeon's strength.
/// </summary>
public class Dungeon : Component
{
    /// <summary>
    /// Seconds from the boss's death until the exit opens. Without the delay, a player who still holds the movement key would leave before
    /// he sees the loot.
    /// </summary>
    private const double SecondsUntilOpen = 2;

    [Content(Required = true)] private Gate _gate = null!;
    [Content(Required = true)] private Transform _playerSpawnPoint = null!;

    /// <summary>The dungeon's light and ground, which are drawn instead of the chapter's.</summary>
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

    /// <summary>How many blows of the usual monster here it takes to fell the hero. The template can tell, too.</summary>
    public int CountBlows()
    {
        var run = GameCore.Instance.BattleManager;
        var multiplier = GameCore.Instance.DungeonsManager.GetDungeonStatsMultiplier(Id);
        var loss = Object.GetAllInChildren<EnemySpawnPoint>(inactiveToo: true)
            .Select(point => run.GetEnemyData(point.EnemyId))
            .OfType<MonsterStageData>()
            .Average(monster => run.Player.GetLoss(monster, multiplier));
        return (int)MathF.Ceiling(run.GetMaxHealth(new HeroChange()) / loss);
    }

    public void HideSurroundings() => _surroundings.Active = false;

    /// <summary>Destroys the dungeon and its monsters.</summary>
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

        // The spawn points register themselves at the EnemiesManager when they start.
        foreach (var point in Object.GetAllInChildren<EnemySpawnPoint>())
            point.InitStatsMultiplier(multiplier);
    }
}
