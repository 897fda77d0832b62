using Embermoor.UI.Badges;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public NotificationsManager NotificationsManager => core.GetManager<NotificationsManager>();
    }
}
