using Embermoor.Modes.Dungeons;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public DungeonsManager DungeonsManager => core.GetManager<DungeonsManager>();
    }
}
