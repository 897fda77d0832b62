namespace Embermoor.Engine;

/// <summary>Plays a pattern once, while the game goes on. Durations are in milliseconds.</summary>
public interface IVibrator
{
    /// <summary>False for a motor that is only on or off.</summary>
    bool HasAmplitudeControl { get; }

    /// <param name="amplitudes">From 0 to 255, one for each duration.</param>
    void PlayWaveform(ReadOnlySpan<long> durations, ReadOnlySpan<int> amplitudes);

    /// <param name="durations">Off, on, off, and so on.</param>
    void PlayOnOff(ReadOnlySpan<long> durations);
}
