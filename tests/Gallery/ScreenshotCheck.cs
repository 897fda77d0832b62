using Embermoor.Engine;

namespace Gallery;

/// <summary>Checks that a saved screenshot isn't blank.</summary>
internal static class ScreenshotCheck
{
    private const int MinColours = 200;
    private const double MaxShare = 0.6;

    /// <summary>Null when it is fine, otherwise what is wrong.</summary>
    public static string? FindProblem(string file)
    {
        if (!File.Exists(file))
            return "there is no such file";

        if (PngFile.Load(file) is not { } texture)
            return "it is not an image";

        // Five bits for each colour: what looks the same counts as the same.
        var counts = new int[1 << 15];
        for (var i = 0; i < texture.Pixels.Length; i += 4)
            counts[texture.Pixels[i] >> 3 << 10 | texture.Pixels[i + 1] >> 3 << 5 | texture.Pixels[i + 2] >> 3]++;
        var colours = counts.Count(count => count > 0);
        var share = counts.Max() / (texture.Width * (double)texture.Height);
        return colours < MinColours ? $"it has {colours} colours only"
            : share > MaxShare ? $"{share:P0} of it are one colour"
            : null;
    }
}
