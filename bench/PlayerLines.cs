using System.Diagnostics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Harness;
using Harness.Headless;
using Harness.Saves;

namespace Bench;

/// <summary>What a player waits for.</summary>
internal static class PlayerLines
{
    private const int Starts = 5, Purchases = 30;

    /// <summary>
    /// Seconds from the start of the built program until the player can move; the median of five. At most 6 while nothing else runs.
    /// </summary>
    [Line("start_seconds")]
    public static double Start()
    {
        if (VirtualScreen.IsNeeded)
            throw new NoDisplayException("not measured, since there is no display; xvfb-run gives one");

        var data = Directory.CreateTempSubdirectory("embermoor-").FullName;
        try
        {
            // The first start ends by itself, and leaves a list of the methods that the next ones compile ahead.
            using (var first = Launch(data, "--frames", "900"))
                first.StandardError.ReadToEnd();

            return Median(Enumerable.Range(0, Starts).Select(_ => SecondsUntilPlayable(data)));
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    /// <summary>Milliseconds that the save after a purchase holds up the game; the median of 30. At most 16, a frame.</summary>
    [Line("save_hitch")]
    public static double SaveHitch()
    {
        Log.MinimumLevel = LogLevel.Warning;
        using var host = new HeadlessHost();
        var game = host.StartGame();
        SavePresets.Apply(game, SaveAge.Late);
        game.CurrencyManager.AddCurrencyAmount(CurrencyType.Hard, 1_000_000, source: null);
        var chest = game.ShopManager.ChestPackSystem.GetData("chest_1");
        SafeFile.Changed += WaitForDisk;
        try
        {
            return Median(Enumerable.Range(0, Purchases).Select(_ => Buy()));
        }
        finally
        {
            SafeFile.Changed -= WaitForDisk;
        }

        double Buy()
        {
            host.RunSeconds(0.5);
            var paid = 0L;
            game.StateProvider.SaveTogether(() =>
            {
                if (!game.ShopManager.TryToBuyChestPackForHard(chest, null))
                    throw new InvalidOperationException("The chest can't be bought");

                paid = Stopwatch.GetTimestamp();
            });
            return Stopwatch.GetElapsedTime(paid).TotalMilliseconds;
        }
    }

    private static double SecondsUntilPlayable(string data)
    {
        var start = Stopwatch.GetTimestamp();
        using var game = Launch(data);
        try
        {
            while (game.StandardError.ReadLine() is { } line)
            {
                if (line.EndsWith("LoadingScreen disabled", StringComparison.Ordinal))
                    return Stopwatch.GetElapsedTime(start).TotalSeconds;
            }

            throw new InvalidOperationException("The game has ended before it could be played");
        }
        finally
        {
            game.Kill();
            game.WaitForExit();
        }
    }

    private static Process Launch(string data, params string[] options)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Embermoor.Desktop.dll");
        return Process.Start(new ProcessStartInfo("dotnet", [program, "--data", data, "--run-in-background", .. options])
        {
            RedirectStandardError = true,
        })!;
    }

    /// <summary>A game without a window leaves that out.</summary>
    private static void WaitForDisk(string changed)
    {
        if (!File.Exists(changed))
            return;

        using var file = File.Open(changed, FileMode.Open, FileAccess.Write);
        file.Flush(flushToDisk: true);
    }

    private static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
