namespace Embermoor.Engine;

/// <summary>Brings sounds to one level. Ears go by the strength of a moment, not by its highest peak, which is rounded off instead.</summary>
internal static class Loudness
{
    private const int Moment = Synth.Rate / 20;
    private const float Target = 0.3f;
    private const float HighestPeak = 2.5f;
    private const float Knee = 0.6f;

    public static short[] Normalize(float[] sound, float volume)
    {
        var peak = 1e-6f;
        foreach (var sample in sound)
            peak = Math.Max(peak, MathF.Abs(sample));
        var factor = Math.Min(Target / StrongestMoment(sound), HighestPeak / peak);
        return Array.ConvertAll(sound, sample => (short)(Round(sample * factor) * volume * short.MaxValue));
    }

    private static float StrongestMoment(float[] sound)
    {
        double energy = 0, most = 1e-9;
        for (var i = 0; i < sound.Length; i++)
        {
            energy += sound[i] * sound[i];
            if (i >= Moment)
                energy -= sound[i - Moment] * sound[i - Moment];
            most = Math.Max(most, energy / Moment);
        }
        return (float)Math.Sqrt(most);
    }

    private static float Round(float sample)
    {
        var size = MathF.Abs(sample);
        return size <= Knee ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), sample);
    }
}
