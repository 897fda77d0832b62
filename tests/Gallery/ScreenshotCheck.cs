using Embermoor.Engine;

namespace Gallery;

/// <summary>Tells whether a saved picture shows anything.</summary>
internal static class ScreenshotCheck
{
    private const int FewestColours = 200;
    private const double LargestShare = 0.6;

    /// <summary>Null when it does, else what is wrong.</summary>
    public static string? FindProblem(string file)
    {
        if (!File.Exists(file))
            return "there is no such file";
        if (PngFile.Load(file) is not { } picture)
            return "it is no picture";

        // Five bits for each colour: what looks the same counts as the same.
        var counts = new int[1 << 15];
        for (var i = 0; i < picture.Pixels.Length; i += 4)
            counts[picture.Pixels[i] >> 3 << 10 | picture.Pixels[i + 1] >> 3 << 5 | picture.Pixels[i + 2] >> 3]++;
        var colours = counts.Count(count => count > 0);
        var share = counts.Max() / (picture.Width * (double)picture.Height);
        return colours < FewestColours ? $"it has {colours} colours only"
            : share > LargestShare ? $"{share:P0} of it are one colour"
            : null;
    }
}
