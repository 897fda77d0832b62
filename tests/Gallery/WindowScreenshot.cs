using Embermoor.Engine;

namespace Gallery;

/// <summary>A screenshot of a window with sample data, rendered without showing it.</summary>
internal static class WindowScreenshot
{
    public static void Save(string window, string file, string size, Language? language)
    {
        var sides = Array.ConvertAll(size.Split('x'), int.Parse);
        using var host = GalleryHost.OpenHidden(sides[0], sides[1]);
        host.Finish(Sample.ShowWindow(window, language));
        host.RunFrames(90);
        host.SaveScreenshot(file);
    }
}
