using Embermoor.Services.Sounds;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AudioManager AudioManager => core.GetManager<AudioManager>();
    }
}
