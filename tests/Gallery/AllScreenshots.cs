using System.Numerics;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A picture of each exhibit, to look through after a change.</summary>
internal static class AllScreenshots
{
    /// <param name="filter">Only names that contain it; a kind such as "Effect" chooses all of them.</param>
    public static void Save(string folder, string filter)
    {
        List<GalleryItem> chosen;
        using (var host = GalleryHost.OpenHidden(800, 600))
        {
            chosen = GalleryItem.All().FindAll(exhibit => exhibit.Name.Contains(filter, StringComparison.OrdinalIgnoreCase) || exhibit.Kind.ToString() == filter);
            foreach (var exhibit in chosen.Where(exhibit => exhibit.StandsOnStage))
                Save(host, exhibit, folder);
        }
        foreach (var exhibit in chosen.Where(exhibit => !exhibit.StandsOnStage))
            using (var host = GalleryHost.OpenHidden())
                Save(host, exhibit, folder);
    }

    private static void Save(DesktopHost host, GalleryItem exhibit, string folder)
    {
        host.Finish(exhibit.Show());
        if (exhibit.Kind == GalleryItemKind.Effect)
            ShowAges(host, exhibit);
        else
            host.RunFrames(exhibit.StandsOnStage ? 2 : 90);
        var file = Path.Combine(folder, $"{exhibit.Kind}s", exhibit.Name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        host.SaveScreenshot(file);
        Console.WriteLine(file);
    }

    /// <summary>The same effect three times: just begun on the right, older to the left.</summary>
    private static void ShowAges(DesktopHost host, GalleryItem exhibit)
    {
        var room = Scenes.Find<Showroom>()!;
        room.Clear();
        foreach (var x in (ReadOnlySpan<float>)[-3.2f, 0, 3.2f])
        {
            room.Add(Content.Load<Template>(exhibit.Name)!, new Vector3(x, 0, 0));
            host.RunFrames(7);
        }
    }
}
