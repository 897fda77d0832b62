using Embermoor.Modes.Waves;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public MobsWavesManager MobsWavesManager => core.GetManager<MobsWavesManager>();
    }
}
