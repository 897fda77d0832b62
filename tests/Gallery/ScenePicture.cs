using System.Diagnostics;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A scene as a player sees it, drawn without showing a window.</summary>
internal static class ScenePicture
{
    private const int Measured = 60;

    public static void Save(string scene, string file, int quality)
    {
        using var host = new DesktopHost(new DesktopOptions { IsHidden = true, Size = (1280, 720), Data = Directory.CreateTempSubdirectory("gallery-").FullName });
        ContentTypes.Add(typeof(GameCore).Assembly);
        ContentTypes.Add(typeof(ScenePicture).Assembly);
        Quality.Level = quality;
        Scenes.Load(scene).Forget();
        host.RunFrames(5);
        var fastest = double.MaxValue;
        for (var i = 0; i < Measured; i++)
        {
            var watch = Stopwatch.StartNew();
            host.RunFrames(1);
            fastest = Math.Min(fastest, watch.Elapsed.TotalMilliseconds);
        }
        Console.WriteLine($"{scene}: {fastest:0.0} ms for the fastest picture, {Pictures.DrawCalls} draw calls, {Pictures.Instances} parts");
        host.SavePicture(file);
    }
}
