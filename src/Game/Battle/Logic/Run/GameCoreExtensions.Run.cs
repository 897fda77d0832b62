using Embermoor.Battle.Logic.Run;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public BattleManager BattleManager => core.GetManager<BattleManager>();
    }
}
