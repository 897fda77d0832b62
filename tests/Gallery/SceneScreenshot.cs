using System.Diagnostics;
using System.Numerics;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A screenshot of a scene, rendered without showing a window.</summary>
internal static class SceneScreenshot
{
    private const int MeasuredFrames = 60;

    /// <param name="at">The x and z of the position at the centre of the screenshot, or empty.</param>
    public static void Save(string scene, string file, string at, string quality, string size = "1280x720")
    {
        var sides = Array.ConvertAll(size.Split('x'), int.Parse);
        using var host = GalleryHost.OpenHidden(sides[0], sides[1]);
        Quality.Level = quality.Length > 0 ? int.Parse(quality) : 1;
        host.Finish(Sample.ShowScene(scene));
        if (at.Length > 0)
            LookAt(Array.ConvertAll(at.Split(' '), float.Parse));
        host.RunFrames(5);
        var fastest = double.MaxValue;
        var work = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < MeasuredFrames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            host.RunFrames(1);
            fastest = Math.Min(fastest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        // Gives the same result on a busy machine.
        work = Environment.CpuUsage.TotalTime - work;
        Console.WriteLine($"{scene}: {fastest:0.0} ms for the fastest frame, {work.TotalMilliseconds / MeasuredFrames:0} ms of all processors for each, {Counters.DrawCalls} draw calls, {Counters.Instances} parts, {Counters.Bodies} bodies, {Counters.BytesPerFrame} bytes a frame");
        host.SaveScreenshot(file);
    }

    /// <summary>With a third number: from high enough above to see that many units from north to south.</summary>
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
