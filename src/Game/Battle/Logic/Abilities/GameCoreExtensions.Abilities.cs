using Embermoor.Battle.Logic.Abilities;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AbilitiesManager AbilitiesManager => core.GetManager<AbilitiesManager>();
    }
}
