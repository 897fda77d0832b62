using Embermoor.Meta.Alchemy;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AlchemyStateManager AlchemyStateManager => core.GetManager<AlchemyStateManager>();
    }
}
