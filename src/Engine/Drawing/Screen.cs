using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The screen in screen units: always 1080 high, as wide as the window's aspect ratio allows, origin in the lower left.</summary>
public static class Screen
{
    public const float Height = 1080;

    /// <summary>From 1440 to 2520. Read it when something is shown, since windows can be resized.</summary>
    public static float Width => Runtime.Current.ScreenWidth;
    public static Vector2 Size => new(Width, Height);

    /// <summary>What a notch or round corners take from each side, in screen units. Zero on a desktop.</summary>
    public static Edges UnsafeMargins
    {
        get => Runtime.Current.Interface.UnsafeMargins;
        set => Runtime.Current.Interface.UnsafeMargins = value;
    }
}
