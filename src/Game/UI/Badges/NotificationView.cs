using Embermoor.Engine;

namespace Embermoor.UI.Badges;

/// <summary>The icon and the colours of a badge, without its limit of clicks and its cooldown.</summary>
public sealed class NotificationView : Component
{
    [Content(Required = true)] public Image Icon { get; set; } = null!;
    public List<NotificationViewSettings> Settings { get; set; } = [];
    public NotificationIconColor StartUpColor { get; set; } = NotificationIconColor.Red;
    public NotificationIconColor Color { get; set; } = NotificationIconColor.Red;
}
