using Embermoor.Engine;
using Embermoor.Modes.Festivals.HideAndSeek;

namespace Embermoor.Modes.Festivals.MiniGames;

/// <summary>The animation of a reveller who starts a mini-game: he says his line and vanishes in confetti.</summary>
public sealed class FestivalMiniGameEnterAnimationController : Component
{
    [Content(Required = true)] private HideObjectAnimationController _figure = null!;
    [Content(Required = true)] private SpeechBubble _dialog = null!;
    [Content(Required = true)] private string _dialogKey = "";

    /// <summary>The sign beside the reveller, hidden while he speaks.</summary>
    [Content(Required = true)] private SceneObject _sign = null!;
    [Content] private float _secondsToRead = 3.5f;

    public void Leave(Action onGone) => LeaveAsync(onGone).Forget(this);

    private async Task LeaveAsync(Action onGone)
    {
        _sign.Active = false;
        _dialog.Say(_dialogKey);
        _figure.Cheer();
        await Delay(_secondsToRead, UntilDestroyed);
        _dialog.Clear();
        await _figure.SetDestroy();
        onGone();
        _figure.ResetAnimation();
        _sign.Active = true;
    }
}
