using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>Rumbles the first gamepad. Raylib does that with its SDL backend; with GLFW it ignores the call.</summary>
internal sealed class GamepadVibrator : IVibrator
{
    private const int Gamepad = 0;

    public bool HasAmplitudeControl => true;

    public void PlayWaveform(ReadOnlySpan<long> durations, ReadOnlySpan<int> amplitudes)
    {
        if (!Raylib.IsGamepadAvailable(Gamepad))
            return;

        var start = 0L;
        for (var i = 0; i < durations.Length; start += durations[i++])
        {
            if (amplitudes[i] > 0 && durations[i] > 0)
                Schedule(start / 1000.0, amplitudes[i] / 255f, durations[i] / 1000f);
        }
    }

    public void PlayOnOff(ReadOnlySpan<long> durations) =>
        PlayWaveform(durations, [.. Enumerable.Range(0, durations.Length).Select(step => step % 2 * 255)]);

    private static void Schedule(double delay, float strength, float seconds) =>
        Clock.Real.After(delay, () => Raylib.SetGamepadVibration(Gamepad, strength, strength, seconds));
}
