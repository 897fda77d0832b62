using Embermoor.Meta.Mercenaries;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public MercenaryManager MercenaryManager => core.GetManager<MercenaryManager>();
    }
}
