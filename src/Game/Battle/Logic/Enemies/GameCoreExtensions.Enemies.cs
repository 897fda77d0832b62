using Embermoor.Battle.Logic.Enemies;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public EnemySpawnStateManager EnemySpawnStateManager => core.GetManager<EnemySpawnStateManager>();
    }
}
