using Embermoor.Modes;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public BattleModeManager BattleModeManager => core.GetManager<BattleModeManager>();
    }
}
