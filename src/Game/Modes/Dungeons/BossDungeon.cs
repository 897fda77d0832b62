using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>Its exit opens when its master falls.</summary>
public sealed class BossDungeon : Dungeon
{
    [Content(Required = true)] private EnemySpawnPoint _boss = null!;

    public EnemySpawnPoint Boss => _boss;

    /// <summary>The key of the master's death in saves. All dungeons have their point from the same template.</summary>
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
