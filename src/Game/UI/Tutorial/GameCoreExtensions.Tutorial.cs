using Embermoor.UI.Tutorial;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public TutorialManager TutorialManager => core.GetManager<TutorialManager>();
    }
}
