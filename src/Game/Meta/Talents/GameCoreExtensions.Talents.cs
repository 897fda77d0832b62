using Embermoor.Meta.Talents;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public TalentManager TalentManager => core.GetManager<TalentManager>();
    }
}
