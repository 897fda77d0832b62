using System.Numerics;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.MiniGames;

/// <summary>A speech bubble below somebody, or above him where it would be under the potions or off the screen.</summary>
public sealed class SpeechBubble : Component, ILateUpdate
{
    /// <summary>A bubble above goes back below only this much higher on the screen, so that it doesn't jump to and fro.</summary>
    private const float RoomToGoBack = 30;

    [Content(Required = true)] private SceneObject _bubble = null!;
    [Content(Required = true)] private Label _words = null!;
    [Content(Required = true)] private Rectangle _tip = null!;

    /// <summary>A speaker lower than this on the screen has no room below him.</summary>
    [Content] private float _roomBelow = 270;

    /// <summary>How far the bubble's middle is then above the speaker's feet, in metres.</summary>
    [Content] private float _above = 2.5f;

    private float _below;
    private bool _isAbove;

    public bool IsShown => _bubble.Active;

    public void Say(string key) => (_words.Text, _bubble.Active) = (key.Length > 0 ? Translations.Get(key) : "", key.Length > 0);
    public void Clear() => _bubble.Active = false;

    public void LateUpdate()
    {
        if (!IsShown || Camera.Main is not { } camera)
            return;

        _isAbove = camera.ToScreen(Transform.Position).Y < _roomBelow + (_isAbove ? RoomToGoBack : 0);
        _bubble.Rectangle!.AnchoredPosition = new Vector2(0, _isAbove ? _above : _below);
        _tip.Anchor = new Vector2(0.5f, _isAbove ? 0 : 1);
    }

    protected override void OnCreated() => _below = _bubble.Rectangle!.AnchoredPosition.Y;
}
