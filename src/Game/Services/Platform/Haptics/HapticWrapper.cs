using Embermoor.Engine;

namespace Embermoor.Services.Platform.Haptics;

/// <summary>Turns named vibration patterns into what the device's <see cref="IVibrator"/> takes.</summary>
public static class HapticWrapper
{
    private const int MaxAmplitude = 255;
    private const int EmphasisMs = 50;
    private const long ShortestPatternMs = 10;

    private static readonly Pattern
        Selection = new([0, 0.01f], [0.471f, 0.471f]),
        Light = new([0, 0.02f], [0.156f, 0.156f]),
        Medium = new([0, 0.04f], [0.471f, 0.471f]),
        Heavy = new([0, 0.08f], [1, 1]),
        Rigid = new([0, 0.02f], [1, 1]),
        Soft = new([0, 0.08f], [0.156f, 0.156f]),
        Success = new([0, 0.02f, 0.04f, 0.12f], [0, 0.157f, 0, 1]),
        Warning = new([0, 0.06f, 0.12f, 0.14f], [0, 1, 0, 0.47f]),
        Failure = new([0, 0.04f, 0.06f, 0.1f, 0.12f, 0.2f, 0.22f, 0.24f], [0, 0.47f, 0, 0.47f, 0, 1, 0, 0.157f]);

    public enum PresetType
    {
        None = -1, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact, SoftImpact,
    }

    /// <param name="Time">The second at which each step ends.</param>
    /// <param name="Amplitude">The strength of each step, from 0 to 1.</param>
    public readonly record struct Pattern(float[] Time, float[] Amplitude);

    public static bool HapticsEnabled { get; set; } = true;

    public static void PlayPreset(PresetType presetType)
    {
        if (presetType == PresetType.None || !HapticsEnabled)
            return;

        var (time, amplitude) = PatternForPreset(presetType);
        PlayPatternAndroid(time, amplitude);
    }

    /// <param name="frequency">Ignored, since no supported vibration motor can change its frequency.</param>
    public static void PlayEmphasis(float amplitude, float frequency) => PlayConstant(amplitude, frequency, EmphasisMs / 1000f);

    /// <inheritdoc cref="PlayEmphasis"/>
    public static void PlayConstant(float amplitude, float frequency, float duration)
    {
        if (HapticsEnabled)
            PlayAndroidOneShot(ToMilliseconds(duration), Math.Max(1, ToMotorAmplitude(amplitude)));
    }

    public static Pattern PatternForPreset(PresetType presetType) => presetType switch
    {
        PresetType.Selection => Selection,
        PresetType.Success => Success,
        PresetType.Warning => Warning,
        PresetType.Failure => Failure,
        PresetType.LightImpact => Light,
        PresetType.HeavyImpact => Heavy,
        PresetType.RigidImpact => Rigid,
        PresetType.SoftImpact => Soft,
        _ => Medium,
    };

    public static float GetPresetDuration(PresetType presetType) => PatternForPreset(presetType).Time.LastOrDefault();

    public static void PlayPatternAndroid(ReadOnlySpan<float> time, ReadOnlySpan<float> amplitude)
    {
        if (time.IsEmpty || time.Length != amplitude.Length)
            return;

        Span<long> durations = stackalloc long[time.Length];
        Span<int> amplitudes = stackalloc int[time.Length];
        for (var i = 0; i < time.Length; i++)
            (durations[i], amplitudes[i]) = (ToMilliseconds(time[i] - (i == 0 ? 0 : time[i - 1])), ToMotorAmplitude(amplitude[i]));

        Vibrate(durations, amplitudes);
    }

    public static void PlayAndroidOneShot(int ms, int amplitude) => Vibrate([ms], [amplitude]);

    /// <summary>
    /// Converts a pattern to alternating durations of off and on, starting with off, for motors without amplitude control.
    /// </summary>
    public static long[] CompressToOnOff(ReadOnlySpan<long> timingsMs, ReadOnlySpan<int> amps)
    {
        if (timingsMs.IsEmpty)
            return [ShortestPatternMs];

        List<long> pattern = [0];
        for (var i = 0; i < timingsMs.Length; i++)
        {
            var isOn = pattern.Count % 2 == 0;
            if (amps[i] >= 1 != isOn)
                pattern.Add(0);

            pattern[^1] += Math.Max(0, timingsMs[i]);
        }

        return [.. pattern];
    }

    private static void Vibrate(ReadOnlySpan<long> durations, ReadOnlySpan<int> amplitudes)
    {
        if (Device.Vibrator is { HasAmplitudeControl: true } vibrator)
            vibrator.PlayWaveform(durations, amplitudes);
        else
            Device.Vibrator?.PlayOnOff(CompressToOnOff(durations, amplitudes));
    }

    private static int ToMilliseconds(float seconds) => Math.Max(0, (int)MathF.Round(seconds * 1000));

    private static int ToMotorAmplitude(float amplitude) => (int)MathF.Round(Math.Clamp(amplitude, 0, 1) * MaxAmplitude);
}
