using Embermoor.Engine;

namespace Embermoor.Services.Analytics;

/// <summary>Measures the frame rate since the chapter was last loaded, leaving out the first second.</summary>
public sealed class AnalyticsFPSCounter
{
    private const double WarmUpSeconds = 1;
    private const float LagSeconds = 0.0333f;

    private IDisposable? _sampling;
    private (int Frames, double Time) _start;
    private int _lastFrame;

    public int FramesPerSec { get; private set; }
    public int FramesPerSecAvg { get; private set; }
    public int FramesPerSecMin { get; private set; } = Clock.Rate;
    public int FramesPerSecMax { get; private set; }
    public int LagCount { get; private set; }

    public void Start()
    {
        Stop();
        (LagCount, FramesPerSecMin, FramesPerSecMax) = (0, Clock.Rate, 0);
        _start = (_lastFrame = Rendering.FrameCount, Time.SinceStart);
        _sampling = Clock.Real.Every(1.0 / Clock.Rate, SampleNewFrame);
    }

    public void Stop() => _sampling?.Dispose();

    /// <param name="frames">The number of frames drawn since the start, <paramref name="seconds"/> ago.</param>
    public void Sample(float frameSeconds, int frames, double seconds)
    {
        if (seconds < WarmUpSeconds || frameSeconds <= 0)
            return;

        FramesPerSec = (int)MathF.Round(1 / frameSeconds);
        FramesPerSecMin = Math.Min(FramesPerSecMin, FramesPerSec);
        FramesPerSecMax = Math.Max(FramesPerSecMax, FramesPerSec);
        FramesPerSecAvg = (int)Math.Round(frames / seconds);
        if (frameSeconds >= LagSeconds)
            LagCount++;
    }

    /// <summary>
    /// Takes a sample if a new frame was drawn. After a slow frame there are several simulation steps, but only one sample.
    /// </summary>
    private void SampleNewFrame()
    {
        if (_lastFrame == Rendering.FrameCount)
            return;

        _lastFrame = Rendering.FrameCount;
        Sample(Rendering.LastFrameSeconds, _lastFrame - _start.Frames, Time.SinceStart - _start.Time);
    }
}
