using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.MiniGames;

/// <summary>A speech bubble over somebody's head.</summary>
public sealed class SpeechBubble : Component
{
    [Content(Required = true)] private SceneObject _bubble = null!;
    [Content(Required = true)] private Label _words = null!;

    public bool IsShown => _bubble.Active;

    public void Say(string key) => (_words.Text, _bubble.Active) = (key.Length > 0 ? Translations.Get(key) : "", key.Length > 0);
    public void Clear() => _bubble.Active = false;
}
