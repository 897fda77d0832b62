using Embermoor.Battle.Logic.Breakables;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public BreakableObjectStateManager BreakableObjectManager => core.GetManager<BreakableObjectStateManager>();
    }
}
