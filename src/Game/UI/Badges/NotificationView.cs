using Embermoor.Engine;

namespace Embermoor.UI.Badges;

/// <summary>The looks of a badge, without a badge's behaviour.</summary>
public sealed class NotificationView : Component
{
    [Content(Required = true)] public Image Icon { get; set; } = null!;
    public List<NotificationViewSettings> Settings { get; set; } = [];
    public NotificationIconColor StartUpColor { get; set; } = NotificationIconColor.Red;
    public NotificationIconColor Color { get; set; } = NotificationIconColor.Red;
}
