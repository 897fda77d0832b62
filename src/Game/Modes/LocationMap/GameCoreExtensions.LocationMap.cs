using Embermoor.Modes.LocationMap;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public LocationMapManager LocationMapManager => core.GetManager<LocationMapManager>();
    }
}
