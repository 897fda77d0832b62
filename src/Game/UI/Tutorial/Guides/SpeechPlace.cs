using Embermoor.Engine;
using Embermoor.UI.Unlocks;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>The position of the guide's speech bubble during a fight: in the middle of the screen, below the hero.</summary>
internal static class SpeechPlace
{
    private const float Margin = 24, BeltHeight = 120, WidthBesideBelt = 1680;

    /// <summary>Distance from the lower edge of the screen to a bubble above the potions and their keys.</summary>
    public const float AboveBelt = Margin + BeltHeight;

    /// <summary>
    /// Distance from the lower edge of the screen. Larger where the bubble would cover the potions, on a narrow screen, or the announcement
    /// of a new feature.
    /// </summary>
    public static float Height => Screen.Width < WidthBesideBelt || NewFeatureView.IsAnnouncing ? AboveBelt : Margin;
}
