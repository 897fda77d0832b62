using System.Numerics;
using Embermoor.Engine;

namespace Playtest;

/// <summary>The bot's fingers: it plays with the keys a player has.</summary>
internal sealed class BotInput
{
    private readonly HashSet<Key> _held = [];

    /// <summary>Holds the keys that lead this way, one of eight, or none.</summary>
    public void Walk(Vector2 way)
    {
        Hold(Key.W, way.Y > 0.38f);
        Hold(Key.S, way.Y < -0.38f);
        Hold(Key.D, way.X > 0.38f);
        Hold(Key.A, way.X < -0.38f);
    }

    public void Tap(Key key)
    {
        Post(InputEvent.KeyDown(key));
        Post(InputEvent.KeyUp(key));
    }

    private void Hold(Key key, bool down)
    {
        if (down && _held.Add(key))
            Post(InputEvent.KeyDown(key));
        else if (!down && _held.Remove(key))
            Post(InputEvent.KeyUp(key));
    }

    private static void Post(InputEvent happened) => Runtime.Current.Input.Post(happened);
}
