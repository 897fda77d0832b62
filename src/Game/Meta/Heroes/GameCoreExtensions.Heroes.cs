using Embermoor.Meta.Heroes;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public HeroesManager HeroesManager => core.GetManager<HeroesManager>();
        public HeroesSkinsManager HeroesSkinsManager => core.GetManager<HeroesSkinsManager>();
    }
}
