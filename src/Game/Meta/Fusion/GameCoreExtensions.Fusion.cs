using Embermoor.Meta.Fusion;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public FusionManager FusionManager => core.GetManager<FusionManager>();
    }
}
