using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>
/// Fades out the UI <see cref="Group"/> on its object while enemies fight the hero nearby, so that it doesn't cover them. Doesn't change
/// while a window is open.
/// </summary>
public sealed class FadesInFight : Component
{
    private const float NearDistance = 10;
    private const double CheckSeconds = 0.2, FadeSeconds = 0.2;

    /// <summary>
    /// The fight is over after this many checks without an enemy nearby. With fewer, the group would flicker between two enemies.
    /// </summary>
    private const int ChecksUntilCalm = 8;

    /// <summary>Reverses the fading: the <see cref="Group"/> only shows in a fight.</summary>
    [Content] private bool _isForFight = false;

    private Group _group = null!;
    private Tween? _fade;
    private int _calmChecks = ChecksUntilCalm;
    private bool _isShown = true;

    protected override void OnCreated()
    {
        _group = Get<Group>()!;
        Every(CheckSeconds, Check, Clock.Game);
        if (GameCore.Instance.PauseManager.IsPaused)
            return;

        Check();
        _fade?.Stop();
        _group.Alpha = _isShown ? 1 : 0;
    }

    private void Check()
    {
        var isNear = EnemiesManager.IsInitialized && EnemiesManager.Instance.IsHeroInFight(NearDistance);
        _calmChecks = isNear ? 0 : _calmChecks + 1;
        if (_isShown == (_calmChecks < ChecksUntilCalm == _isForFight))
            return;

        _isShown = !_isShown;
        _fade?.Stop();
        _fade = _group.FadeTo(_isShown ? 1 : 0, FadeSeconds);
    }
}
