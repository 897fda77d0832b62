using Embermoor.Meta.BattlePass;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public BattlePassManager BattlePassManager => core.GetManager<BattlePassManager>();
    }
}
