namespace Embermoor.Engine;

/// <summary>Dispatches the cues of a clip to their listeners.</summary>
internal sealed class ClipEvents(Component player)
{
    private readonly List<IClipEvents> _listeners = [];

    /// <summary>Notifies the listeners on the player's object, or else on the nearest parent that has any.</summary>
    public void Raise(string name, string text)
    {
        _listeners.Clear();
        for (var o = player.Object; o != null && _listeners.Count == 0; o = o.Parent)
            o.GetAll(_listeners);
        for (var i = 0; i < _listeners.Count; i++)
        {
            try
            {
                _listeners[i].OnClipEvent(name, text);
            }
            catch (Exception error)
            {
                Log.Exception(error, player);
            }
        }
    }
}
