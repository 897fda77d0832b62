using Embermoor.Meta.Consumables;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public ConsumablesStateManager ConsumablesStateManager => core.GetManager<ConsumablesStateManager>();
    }
}
