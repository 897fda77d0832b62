using Embermoor.Meta.Merchants;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public ShopSpawnsManager ShopSpawnsManager => core.GetManager<ShopSpawnsManager>();
    }
}
