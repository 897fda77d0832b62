using Embermoor.Engine;

namespace Embermoor.UI.Badges;

/// <summary>
/// Red: something is new, or free to take. Green: a lesser offer, such as one for watching an advert. None: there is nothing to show.
/// </summary>
public enum NotificationIconColor { None, Red, Green }

/// <summary>How a badge looks and behaves in one colour.</summary>
[Content]
public sealed class NotificationViewSettings
{
    public const int NoLimit = -1;

    public NotificationIconColor Color { get; set; }
    public string Piece { get; set; } = "";

    /// <summary>The number of clicks after which the badge is hidden for its cooldown. -1 if clicks don't hide it.</summary>
    public int CounterBeforeDisable { get; set; } = NoLimit;
}
