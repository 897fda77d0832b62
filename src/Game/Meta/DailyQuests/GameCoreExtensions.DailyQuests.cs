using Embermoor.Meta.DailyQuests;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public DailyQuestsManager DailyQuestsManager => core.GetManager<DailyQuestsManager>();
    }
}
