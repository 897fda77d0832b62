using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>A dungeon whose exit opens when the boss is killed.</summary>
public sealed class BossDungeon : Dungeon
{
    [Content(Required = true)] private EnemySpawnPoint _boss = null!;

    public EnemySpawnPoint Boss => _boss;

    /// <summary>
    /// The key under which the boss's death is saved. It needs the dungeon's id, since the spawn points of all dungeons have the same name.
    /// </summary>
    public static string GetMasterKey(string dungeonId) => $"{dungeonId}_master";

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _boss.Object.Name = GetMasterKey(Id);
        _boss.OnEnemyDied += CompleteDungeon;
        if (GameCore.Instance.EnemySpawnStateManager.IsEnemyDied(_boss.Name, _boss.RespawnTimeInSec))
            CompleteDungeon();
    }

    protected override void OnDisabled() => _boss.OnEnemyDied -= CompleteDungeon;
}
