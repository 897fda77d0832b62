using Embermoor.Meta.Account;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AccountManager AccountManager => core.GetManager<AccountManager>();
    }
}
