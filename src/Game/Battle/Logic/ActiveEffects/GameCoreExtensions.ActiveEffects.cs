using Embermoor.Battle.Logic.ActiveEffects;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public ActiveEffectsManager ActiveEffectsManager => core.GetManager<ActiveEffectsManager>();
    }
}
