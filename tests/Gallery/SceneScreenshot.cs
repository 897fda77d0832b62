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
        host.Finish(Visit.IsPlace(scene) ? Visit.Begin(scene) : Sample.ShowScene(scene));
        // Only now: a game that starts applies its own saved level.
        if (quality.Length > 0)
            Quality.Level = int.Parse(quality);
        var places = at.Split(';', StringSplitOptions.TrimEntries);
        for (var i = 0; i < places.Length; i++)
        {
            if (places[i].Length > 0 || Visit.IsPlace(scene))
                Show(host, scene, places[i].Length > 0 ? Array.ConvertAll(places[i].Split(' '), float.Parse) : [0, 0]);
            host.RunFrames(5);
            if (places.Length == 1)
                Measure(host, scene);
            host.SaveScreenshot(places.Length == 1 ? file : $"{Path.ChangeExtension(file, null)}-{i + 1}.png");
        }
    }

    private static void Show(DesktopHost host, string scene, float[] at)
    {
        if (Visit.IsPlace(scene))
        {
            var arrival = Visit.GoTo(new Vector3(at[0], 0, at[1]));
            host.Finish(arrival);
            (at[0], at[1]) = (arrival.Result.X, arrival.Result.Z);
        }

        LookAt(at);
    }

    private static void Measure(DesktopHost host, string scene)
    {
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
        Console.WriteLine($"{scene}: {fastest:0.0} ms for the fastest frame, "
            + $"{work.TotalMilliseconds / MeasuredFrames:0} ms of all processors for each, "
            + $"{Counters.DrawCalls} draw calls, {Counters.Instances} parts, {Counters.Bodies} bodies, "
            + $"{Counters.BytesPerFrame} bytes a frame");
    }

    /// <summary>With a third number: from high enough above to see that many units from north to south.</summary>
    private static void LookAt(float[] at)
    {
        var camera = Camera.Main!;
        (camera.Orthographic, camera.Size) = (false, camera.FullSize);
        camera.Transform.SetPositionAndRotation(new Vector3(at[0], 16, at[1] - 9.7f), Rotations.FromAngles(new Vector3(57.8f, 0, 0)));
        if (at.Length < 3)
            return;

        foreach (var atmosphere in Scenes.FindAll<Atmosphere>())
            atmosphere.MistMost = 0;
        (camera.Orthographic, camera.Size, camera.Far) = (true, at[2] / 2, 200);
        camera.Transform.SetPositionAndRotation(new Vector3(at[0], 100, at[1]), Rotations.FromAngles(new Vector3(90, 0, 0)));
    }
}
