using Embermoor.Modes.Arena;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public FakeMultiplayerManager FakeMultiplayerManager => core.GetManager<FakeMultiplayerManager>();
        public FakeLeaderboardManager FakeLeaderboardManager => core.GetManager<FakeLeaderboardManager>();
    }
}
