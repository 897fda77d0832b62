using Embermoor.Modes.Festivals;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public FestivalManager FestivalManager => core.GetManager<FestivalManager>();
        public FestivalMiniGamesManager FestivalMiniGamesManager => core.GetManager<FestivalMiniGamesManager>();
    }
}
