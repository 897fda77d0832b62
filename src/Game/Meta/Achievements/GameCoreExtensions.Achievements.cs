using Embermoor.Meta.Achievements;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AchievementManager AchievementManager => core.GetManager<AchievementManager>();
    }
}
