namespace Embermoor.Engine;

/// <summary>A mixer group: sounds that share a volume.</summary>
public sealed class AudioGroup(string name)
{
    public const float Silent = -80;
    private float _volume;

    public string Name { get; } = name;

    /// <summary>In dB, from -80, silent, to 0, full.</summary>
    public float Volume
    {
        get => _volume;
        set => _volume = Math.Clamp(value, Silent, 0);
    }

    public float Factor => _volume <= Silent ? 0 : MathF.Pow(10, _volume / 20);
}
