namespace Embermoor.Engine;

/// <summary>The graphics quality. A change applies at once.</summary>
public static class Quality
{
    public static IReadOnlyList<string> Names { get; } = ["Low", "Normal", "High", "Ultra"];

    /// <summary>An index into <see cref="Names"/>.</summary>
    public static int Level
    {
        get => Runtime.Current.DrawSources.Quality;
        set => Runtime.Current.DrawSources.Quality = Math.Clamp(value, 0, Names.Count - 1);
    }

    /// <summary>The fraction of particles that is shown.</summary>
    public static float Particles => Level == 0 ? 0.5f : 1;

    /// <summary>Without them, objects get blob shadows.</summary>
    public static bool HasShadows => Level > 0;

    /// <summary>The render scale: the world's resolution relative to the window's.</summary>
    internal static float Scale => Level switch { 0 => 0.75f, 1 => 1, 2 => 1.5f, _ => 2 };
}
