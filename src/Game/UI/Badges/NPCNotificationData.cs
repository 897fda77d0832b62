using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.UI.Badges;

[SheetPageRef("NPCNotifications")]
public sealed class NPCNotificationData : Entity
{
    /// <summary>Milliseconds after which a hidden mark checks again whether it should be shown.</summary>
    [JsonProperty("cooldown_ms")]
    public long CooldownMs { get; init; }
}
