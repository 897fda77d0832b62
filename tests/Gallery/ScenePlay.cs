using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A scene in a window, to play with. Takes the options of the game.</summary>
internal static class ScenePlay
{
    public static int Run(string scene, string[] options)
    {
        // Keeps away from the player's own settings unless told otherwise.
        var data = Path.Combine(Path.GetTempPath(), "embermoor-gallery");
        using var host = new DesktopHost(DesktopOptions.Parse(["--data", data, .. options]));
        ContentTypes.Add(typeof(GameCore).Assembly);
        ContentTypes.Add(typeof(ScenePlay).Assembly);
        Scenes.Load(scene).Forget();
        host.Run();
        return 0;
    }
}
