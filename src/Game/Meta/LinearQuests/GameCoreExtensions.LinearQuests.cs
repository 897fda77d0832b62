using Embermoor.Meta.LinearQuests;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public LinearQuestsManager LinearQuestsManager => core.GetManager<LinearQuestsManager>();
    }
}
