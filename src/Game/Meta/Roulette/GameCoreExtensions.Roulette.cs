using Embermoor.Meta.Roulette;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public RouletteManager RouletteManager => core.GetManager<RouletteManager>();
    }
}
