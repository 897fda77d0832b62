using System.Numerics;
using Embermoor.Engine;

namespace Playtest;

/// <summary>The bot's input: it presses the same keys as a player.</summary>
internal sealed class BotInput
{
    private readonly HashSet<Key> _held = [];

    /// <summary>Holds the keys for the nearest of eight directions, or none.</summary>
    public void Walk(Vector2 direction)
    {
        Hold(Key.W, direction.Y > 0.38f);
        Hold(Key.S, direction.Y < -0.38f);
        Hold(Key.D, direction.X > 0.38f);
        Hold(Key.A, direction.X < -0.38f);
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

    private static void Post(InputEvent inputEvent) => Runtime.Current.Input.Post(inputEvent);
}
