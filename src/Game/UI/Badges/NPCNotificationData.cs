using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.UI.Badges;

[SheetPageRef("NPCNotifications")]
public sealed class NPCNotificationData : Entity
{
    /// <summary>How long after it went off a marker checks again by itself.</summary>
    [JsonProperty("cooldown_ms")]
    public long CooldownMs { get; init; }
}
