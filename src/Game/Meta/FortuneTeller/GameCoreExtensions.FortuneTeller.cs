using Embermoor.Meta.FortuneTeller;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public FortuneTellerManager FortuneTellerManager => core.GetManager<FortuneTellerManager>();
    }
}
