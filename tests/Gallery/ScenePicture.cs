using System.Diagnostics;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A scene as a player sees it, drawn without showing a window.</summary>
internal static class ScenePicture
{
    private const int Measured = 40;

    public static void Save(string scene, string file, int quality)
    {
        using var host = new DesktopHost(new DesktopOptions { IsHidden = true, Size = (1280, 720), Data = Directory.CreateTempSubdirectory("gallery-").FullName });
        Quality.Level = quality;
        Scenes.Load(scene).Forget();
        host.RunFrames(5);
        var (watch, work) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
        for (var i = 0; i < Measured; i++)
            host.RunFrames(1);
        Console.WriteLine($"{scene}: {watch.Elapsed.TotalMilliseconds / Measured:0.0} ms a picture ({(Environment.CpuUsage.TotalTime - work).TotalMilliseconds / Measured:0.0} ms of all processors), "
            + $" {Pictures.DrawCalls} draw calls, {Pictures.Instances} parts");
        host.SavePicture(file);
    }
}
