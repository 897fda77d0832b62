using System.Diagnostics;
using System.Numerics;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A scene as a player sees it, drawn without showing a window.</summary>
internal static class SceneScreenshot
{
    private const int Measured = 60;

    /// <param name="at">X and z of the place in the middle of the picture, or empty.</param>
    public static void Save(string scene, string file, string at, string quality)
    {
        using var host = GalleryHost.OpenHidden();
        Quality.Level = quality.Length > 0 ? int.Parse(quality) : 1;
        host.Finish(Sample.ShowScene(scene));
        if (at.Length > 0)
            LookAt(Array.ConvertAll(at.Split(' '), float.Parse));
        host.RunFrames(5);
        var fastest = double.MaxValue;
        var work = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Measured; i++)
        {
            var start = Stopwatch.GetTimestamp();
            host.RunFrames(1);
            fastest = Math.Min(fastest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        // Says the same on a busy machine.
        work = Environment.CpuUsage.TotalTime - work;
        Console.WriteLine($"{scene}: {fastest:0.0} ms for the fastest picture, {work.TotalMilliseconds / Measured:0} ms of all processors for each, {Counters.DrawCalls} draw calls, {Counters.Instances} parts, {Counters.Bodies} bodies, {Counters.BytesPerFrame} bytes a frame");
        host.SaveScreenshot(file);
    }

    /// <summary>With a third number: from so high above that so many units are seen from north to south.</summary>
    private static void LookAt(float[] at)
    {
        var camera = Camera.Main!;
        camera.Transform.Position = new Vector3(at[0], 16, at[1] - 9.7f);
        if (at.Length < 3)
            return;
        (camera.Orthographic, camera.Size, camera.Far) = (true, at[2] / 2, 200);
        camera.Transform.SetPositionAndRotation(new Vector3(at[0], 100, at[1]), Rotations.FromAngles(new Vector3(90, 0, 0)));
    }
}
