using System.Numerics;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A screenshot of each gallery item, to look through after a change.</summary>
internal static class AllScreenshots
{
    /// <param name="filter">Only names that contain it; a kind such as "Effect" chooses all of them.</param>
    public static void Save(string folder, string filter)
    {
        List<GalleryItem> chosen;
        using (var host = GalleryHost.OpenHidden(800, 600))
        {
            chosen = GalleryItem.All()
                .FindAll(item => item.Name.Contains(filter, StringComparison.OrdinalIgnoreCase) || item.Kind.ToString() == filter);
            foreach (var item in chosen.Where(item => item.StandsOnStage))
                Save(host, item, folder);
        }

        foreach (var item in chosen.Where(item => !item.StandsOnStage))
        {
            using (var host = GalleryHost.OpenHidden())
                Save(host, item, folder);
        }
    }

    private static void Save(DesktopHost host, GalleryItem item, string folder)
    {
        host.Finish(item.Show());
        if (item.Kind == GalleryItemKind.Effect)
            ShowAges(host, item);
        else
            host.RunFrames(item.StandsOnStage ? 2 : 90);
        var file = Path.Combine(folder, $"{item.Kind}s", item.Name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        host.SaveScreenshot(file);
        Console.WriteLine(file);
    }

    /// <summary>The same effect three times: just begun on the right, older to the left.</summary>
    private static void ShowAges(DesktopHost host, GalleryItem item)
    {
        var room = Scenes.Find<Showroom>()!;
        room.Clear();
        foreach (var x in (ReadOnlySpan<float>)[-3.2f, 0, 3.2f])
        {
            room.Add(AllTemplates.Load(item.Name), new Vector3(x, 0, 0));
            host.RunFrames(7);
        }
    }
}
