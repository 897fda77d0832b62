using Embermoor.Meta.Engineer;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public EngineerManager EngineerManager => core.GetManager<EngineerManager>();
    }
}
