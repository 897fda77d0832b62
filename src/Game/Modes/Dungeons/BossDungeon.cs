using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>Its exit opens when its master falls.</summary>
public sealed class BossDungeon : Dungeon
{
    [Content(Required = true)] private EnemySpawnPoint _boss = null!;

    public EnemySpawnPoint Boss => _boss;

    protected override void OnEnabled()
    {
        base.OnEnabled();

        // A point's name is its key in saves, and all dungeons have theirs from the same template.
        _boss.Object.Name = $"{Id}_master";
        _boss.OnEnemyDied += CompleteDungeon;
        if (GameCore.Instance.EnemySpawnStateManager.IsEnemyDied(_boss.Name, _boss.RespawnTimeInSec))
            CompleteDungeon();
    }

    protected override void OnDisabled() => _boss.OnEnemyDied -= CompleteDungeon;
}
