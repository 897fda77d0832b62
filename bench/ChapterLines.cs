using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;
using Harness.Headless;

namespace Bench;

internal static class ChapterLines
{
    private const int SecondsInChapter = 3;

    /// <summary>The managed heap after the third round trip through all chapters, over that after the second. At most 1.05.</summary>
    [Line("chapter_memory")]
    public static double Memory()
    {
        Log.MinimumLevel = LogLevel.Warning;
        using var host = new HeadlessHost();
        var chapters = host.StartGame().ChaptersManager;
        var trip = chapters.GetChapterIds().Skip(1).Where(id => chapters.ChapterData(id)?.Monsters.Count > 0).ToList();
        trip.Add(chapters.CurrentChapter);
        HeapAfterRoundTrip();
        var second = HeapAfterRoundTrip();
        return HeapAfterRoundTrip() / second;

        double HeapAfterRoundTrip()
        {
            foreach (var id in trip)
            {
                host.Wait(ChapterTravel.GoAsync(id), limit: 6000);
                if (chapters.CurrentChapter != id)
                    throw new InvalidOperationException($"The hero didn't get to {id}");

                // The enemies around the hub appear.
                host.RunSeconds(SecondsInChapter);
            }

            return GC.GetTotalMemory(forceFullCollection: true);
        }
    }
}
