using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Gallery;

/// <summary>Creates hosts that know the classes of the game and of the gallery.</summary>
internal static class GalleryHost
{
    public static DesktopHost Open(DesktopOptions options)
    {
        var host = new DesktopHost(options);
        ContentTypes.Add(typeof(GameCore).Assembly);
        ContentTypes.Add(typeof(GalleryHost).Assembly);
        return host;
    }

    /// <summary>Doesn't touch the player's own settings unless told to.</summary>
    public static DesktopHost Open(string[] options) =>
        Open(DesktopOptions.Parse(["--data", Path.Combine(Path.GetTempPath(), "embermoor-gallery"), .. options]));

    /// <summary>Draws without showing a window. Its waits count frames, so a slow machine takes the same pictures.</summary>
    public static DesktopHost OpenHidden(int width = 1280, int height = 720) => Open(new DesktopOptions
    {
        IsHidden = true,
        IsSimulated = true,
        Size = (width, height),
        Data = Directory.CreateTempSubdirectory("gallery-").FullName,
    });

    /// <summary>Runs frames until the task has ended.</summary>
    public static void Finish(this DesktopHost host, Task task)
    {
        while (!task.IsCompleted)
            host.RunFrames(5);
        task.GetAwaiter().GetResult();
    }
}
