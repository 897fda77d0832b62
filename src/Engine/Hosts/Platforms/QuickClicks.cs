namespace Embermoor.Engine;

/// <summary>
/// Detects clicks that the window library has missed, where the display tells of each press before the library hears of it, since the window
/// manager looks at it first. So only a press that the library still doesn't report after a moment counts, or one click would become two.
/// </summary>
internal sealed class QuickClicks
{
    /// <summary>Seconds that the library may take to report a press.</summary>
    private const double Patience = 0.05;

    /// <summary>When a press was heard that the library hasn't reported yet; 0 without one.</summary>
    private double _awaitedSince;

    /// <summary>Whether the library has missed a whole click. Ask at each poll.</summary>
    /// <param name="isHeard">Whether the display told of a press since the last poll.</param>
    /// <param name="isDown">What the library reports now.</param>
    /// <param name="wasDown">What it reported at the last poll.</param>
    /// <param name="isOver">Whether the pointer is over the game's window, and was at the last poll. Presses elsewhere don't count.</param>
    /// <param name="now">Seconds that also pass while the game is paused, or a click on another window would count later.</param>
    public bool IsMissed(bool isHeard, bool isDown, bool wasDown, bool isOver, double now)
    {
        var isMissed = _awaitedSince > 0 && (isDown ? isHeard : now >= _awaitedSince + Patience);
        if (isDown)
            _awaitedSince = 0;
        else if (isMissed || _awaitedSince == 0)
            _awaitedSince = isHeard && !wasDown && isOver ? now : 0;
        return isMissed;
    }
}
