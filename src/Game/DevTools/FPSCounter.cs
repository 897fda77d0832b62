/*
 * Update waits until half a second has passed, then Measure works out the rates from the frames
 * drawn since two remembered points and writes them to the labels. One point moves with each
 * measurement, and the other stays where the counter was enabled.
 */
using Embermoor.Engine;

namespace Embermoor.DevTools;

/// <summary>Shows the current, minimum, maximum and average frame rate.</summary>
public sealed class FPSCounter : Component, IUpdate
{
    private const double Frequency = 0.5;

    [Content(Required = true)] private Label _fpsText = null!;
    [Content(Required = true)] private Label _fpsMaxText = null!;
    [Content(Required = true)] private Label _fpsMinText = null!;
    [Content(Required = true)] private Label _fpsAverageText = null!;

    private (int Pictures, double Time) _start, _last;

    public int FramesPerSec { get; private set; }
    public int FramesPerSecMin { get; private set; }
    public int FramesPerSecMax { get; private set; }
    public int FramesPerSecAvg { get; private set; }

    public void Update()
    {
        if (Time.SinceStart - _last.Time >= Frequency)
            Measure();
    }

    /// <summary>
    /// Starts all figures afresh. The minimum begins at Clock.Rate, so it never shows more than
    /// that, and the maximum at 0, so the first measurement can replace it.
    /// </summary>
    protected override void OnEnabled()
    {
        (FramesPerSecMin, FramesPerSecMax) = (Clock.Rate, 0);
        _start = _last = (Rendering.FrameCount, Time.SinceStart);
    }

    private void Measure()
    {
        FramesPerSec = RateSince(_last);
        FramesPerSecMin = Math.Min(FramesPerSecMin, FramesPerSec);
        FramesPerSecMax = Math.Max(FramesPerSecMax, FramesPerSec);
        // Covers the whole time since enabling, and isn't a mean of the single measurements.
        FramesPerSecAvg = RateSince(_start);
        // Moved only after the rate was taken from it.
        _last = (Rendering.FrameCount, Time.SinceStart);
        _fpsText.Text = $"FPS {FramesPerSec}";
        _fpsMaxText.Text = $"MAX {FramesPerSecMax}";
        _fpsMinText.Text = $"MIN {FramesPerSecMin}";
        _fpsAverageText.Text = $"AVG {FramesPerSecAvg}";
    }

    /// <summary>
    /// For example, 30 frames in 0.5 seconds give 60. The time must have advanced since the given
    /// point, which the wait in Update ensures.
    /// </summary>
    private static int RateSince((int Pictures, double Time) then) =>
        (int)Math.Round((Rendering.FrameCount - then.Pictures) / (Time.SinceStart - then.Time));
}
