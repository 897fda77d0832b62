using Embermoor.UI.Badges;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required EntityLookup<NPCNotificationData> NPCNotificationsData { get; init; }
}
