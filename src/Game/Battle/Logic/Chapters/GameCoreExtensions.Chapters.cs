using Embermoor.Battle.Logic.Chapters;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public ChaptersManager ChaptersManager => core.GetManager<ChaptersManager>();
    }
}
