namespace Embermoor.Engine;

/// <summary>Decides how many frames a picture brings, since frames come 60 times a second and pictures as the display wants them.</summary>
internal sealed class FramePacer
{
    /// <summary>After a stall no more than these are caught up.</summary>
    private const int MostFrames = 4;

    /// <summary>Of a frame that has begun.</summary>
    private double _part;

    /// <summary>Where the next picture lies between the last frame (0) and this one (1). A display with 60 pictures a second always shows whole frames.</summary>
    public float Blend => _part < 1e-3 ? 1 : (float)_part;

    public int FramesFor(double seconds)
    {
        var frames = seconds * Clock.Rate;
        // A display is never exact; measured to the letter, it would skip a frame now and then.
        if (Math.Abs(frames - 1) < 0.05)
            frames = 1;
        _part += frames;
        if (_part >= MostFrames + 1)
            _part = MostFrames;
        var whole = (int)(_part + 1e-6);
        _part = Math.Max(0, _part - whole);
        return whole;
    }
}
