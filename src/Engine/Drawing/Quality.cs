namespace Embermoor.Engine;

/// <summary>How much the graphics card is asked to do. A change is seen at once.</summary>
public static class Quality
{
    public static IReadOnlyList<string> Names { get; } = ["Low", "Normal", "High", "Ultra"];

    /// <summary>The number of a name in <see cref="Names"/>.</summary>
    public static int Level
    {
        get => Runtime.Current.DrawSources.Quality;
        set => Runtime.Current.DrawSources.Quality = Math.Clamp(value, 0, Names.Count - 1);
    }

    /// <summary>The share of particles that is shown.</summary>
    public static float Particles => Level == 0 ? 0.5f : 1;

    /// <summary>Without them, things stand on soft round blots.</summary>
    public static bool HasShadows => Level > 0;

    /// <summary>Pixels of the world's picture for each one of the window, along a side.</summary>
    internal static float Scale => Level switch { 0 => 0.75f, 1 => 1, 2 => 1.5f, _ => 2 };
}
