using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>Where the guide speaks over the field: in the middle, below the hero.</summary>
internal static class SpeechPlace
{
    private const float Margin = 24, BeltHeight = 120, WidthBesideBelt = 1680;

    /// <summary>From the screen's lower edge. On a narrow screen he would cover the potions there.</summary>
    public static float Height => Screen.Width < WidthBesideBelt ? Margin + BeltHeight : Margin;
}
