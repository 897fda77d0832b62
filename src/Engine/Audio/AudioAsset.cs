namespace Embermoor.Engine;

/// <summary>Something that can be played. Its samples are made on a worker when they are first asked for; its length is known at once.</summary>
public abstract class AudioAsset : Asset
{
    private Task<short[]>? _samples;
    private float _length = -1;

    /// <summary>How loud it is at its loudest, from 0 to 1, whatever it is made of.</summary>
    public float Volume { get; set; } = 0.8f;

    /// <summary>Seconds at normal pitch.</summary>
    public float Length => _length < 0 ? _length = Measure() : _length;

    internal abstract int Channels { get; }

    /// <summary>All channels of one moment lie side by side.</summary>
    internal Task<short[]> Samples => _samples ??= Task.Run(TryRender);

    internal abstract short[] Render();

    private protected abstract float Measure();

    private short[] TryRender()
    {
        try
        {
            return Render();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
            return [];
        }
    }
}
