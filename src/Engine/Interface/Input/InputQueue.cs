namespace Embermoor.Engine;

/// <summary>What the player did since the last frame. Exactly one frame sees each event, however many pictures are shown between frames.</summary>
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
