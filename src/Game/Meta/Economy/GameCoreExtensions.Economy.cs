using Embermoor.Meta.Economy;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public CurrencyManager CurrencyManager => core.GetManager<CurrencyManager>();
    }
}
