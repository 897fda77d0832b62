using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.Services.Platform;

/// <summary>
/// Stops game time and mutes the battle's sounds while the game is paused, and lets all of it stand still while another window has the focus.
/// </summary>
public sealed class PauseController : Component, IPausable
{
    private PauseManager _pauseManager = null!;
    private TimeHold? _hold;

    /// <summary>
    /// Whether the game was paused at the last notification. Null before the first one, since the previous scene may have left the battle
    /// muted.
    /// </summary>
    private bool? _isPaused;

    public void PauseStateChanged(bool paused)
    {
        if (paused == _isPaused)
            return;

        _isPaused = paused;
        if (paused)
        {
            _hold = Time.Hold("The game is paused");
            AudioController.Instance.MuteBattle();
        }
        else
        {
            Release();
            AudioController.Instance.UnMuteBattle();
        }
    }

    protected override void OnStarted()
    {
        Application.RunsInBackground = false;
        _pauseManager = GameCore.Instance.PauseManager;
        _pauseManager.AddListener(this);
    }

    protected override void OnDestroyed()
    {
        _pauseManager?.RemoveListener(this);
        Release();
    }

    private void Release()
    {
        _hold?.Dispose();
        _hold = null;
    }
}
