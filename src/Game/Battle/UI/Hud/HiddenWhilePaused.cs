using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Hides a UI <see cref="Group"/> while the game is paused. For parts of the HUD that belong to the fight.</summary>
public sealed class HiddenWhilePaused : Component, IPausable
{
    private const double Duration = 0.12;

    [Content(Required = true)] private Group _group = null!;

    private PauseManager? _pauseManager;
    private Tween? _fade;

    public void PauseStateChanged(bool paused)
    {
        _group.TakesPointer = !paused;
        _fade?.Stop();
        _fade = _group.FadeTo(paused ? 0 : 1, Duration);
    }

    protected override void OnStarted() => (_pauseManager = GameCore.Instance.PauseManager).AddListener(this);
    protected override void OnDestroyed() => _pauseManager?.RemoveListener(this);
}
