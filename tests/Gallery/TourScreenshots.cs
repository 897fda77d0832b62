using Embermoor.Engine;
using Harness.Tour;

namespace Gallery;

/// <summary>
/// The window tour in one language and width, with a screenshot of each window. Further states and tabs go into "states".
/// </summary>
internal sealed record TourScreenshots(string Only = "", Language Language = Language.English, int Width = 1920)
{
    private const int PixelsHigh = 720;

    /// <returns>Null when an option is unknown.</returns>
    public static TourScreenshots? TryParse(string[] options) => options switch
    {
        [] => new TourScreenshots(),
        [.. var rest, "--only", var name] => TryParse(rest) is { } tour ? tour with { Only = name } : null,
        [.. var rest, "--language", var name] when Enum.TryParse(name, ignoreCase: true, out Language language) =>
            TryParse(rest) is { } tour ? tour with { Language = language } : null,
        [.. var rest, "--width", var units] when int.TryParse(units, out var width) && width is >= 1440 and <= 2520 =>
            TryParse(rest) is { } tour ? tour with { Width = width } : null,
        _ => null,
    };

    /// <returns>The exit code: 0 when there were windows, and nothing was wrong with them.</returns>
    public int Save(string folder)
    {
        DesktopHost host = null!;
        var windows = 0;
        List<string> faults;
        using (var tour = new WindowTour(() => host = GalleryHost.OpenHidden(Width * PixelsHigh / (int)Screen.Height, PixelsHigh))
        {
            Languages = [Language],
            Widths = [Width],
            TakePicture = SavePicture,
        })
        {
            tour.Start();
            foreach (var sample in WindowSamples.All().Where(sample => sample.Name.Contains(Only, StringComparison.OrdinalIgnoreCase)))
                tour.Visit(sample);
            faults = [.. tour.Faults];
        }

        faults.ForEach(Console.WriteLine);
        Console.WriteLine($"windows: {windows}");
        return windows > 0 && faults.Count == 0 ? 0 : 1;

        void SavePicture(string name)
        {
            var isFurtherState = name.Contains('.');
            var file = Path.Combine(folder, isFurtherState ? "states" : "", name + ".png");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            host.RunFrames(30);
            host.SaveScreenshot(file);
            windows += isFurtherState ? 0 : 1;
        }
    }
}
