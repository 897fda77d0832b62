namespace Embermoor.Engine;

/// <summary>
/// Input since the last frame. Exactly one simulation frame sees each event, however many frames are rendered in between.
/// </summary>
internal sealed class InputQueue
{
    private List<InputEvent> _posted = [];

    /// <summary>Called by the host, in the order in which things happened.</summary>
    public void Post(InputEvent happened) => _posted.Add(happened);

    /// <summary>The events of this frame.</summary>
    public List<InputEvent> Current { get; private set; } = [];

    /// <summary>At the start of a frame.</summary>
    public void Take()
    {
        (_posted, Current) = (Current, _posted);
        _posted.Clear();
    }
}
