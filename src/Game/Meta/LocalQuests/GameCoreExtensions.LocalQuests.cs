using Embermoor.Meta.LocalQuests;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public LocalQuestsManager LocalQuestsManager => core.GetManager<LocalQuestsManager>();
    }
}
