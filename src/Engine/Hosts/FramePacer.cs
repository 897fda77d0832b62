namespace Embermoor.Engine;

/// <summary>
/// Decides how many simulation frames to run per rendered frame: the simulation runs at 60 Hz, rendering at the display's rate.
/// </summary>
internal sealed class FramePacer
{
    /// <summary>The most simulation frames that are caught up after a stall.</summary>
    private const int MaxCatchUpFrames = 4;

    /// <summary>The elapsed fraction of the current simulation frame.</summary>
    private double _part;

    /// <summary>
    /// The interpolation factor between the previous simulation frame (0) and this one (1). A 60 Hz display always shows whole frames.
    /// </summary>
    public float Blend => _part < 1e-3 ? 1 : (float)_part;

    public int FramesFor(double seconds)
    {
        var frames = seconds * Clock.Rate;
        // A display's rate is never exact; without this tolerance a frame would be skipped now and then.
        if (Math.Abs(frames - 1) < 0.05)
            frames = 1;
        _part += frames;
        if (_part >= MaxCatchUpFrames + 1)
            _part = MaxCatchUpFrames;
        var whole = (int)(_part + 1e-6);
        _part = Math.Max(0, _part - whole);
        return whole;
    }
}
