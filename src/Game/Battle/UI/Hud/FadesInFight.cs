using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>
/// Fades out the UI <see cref="Group"/> on its object while enemies fight the hero nearby, so that it doesn't cover them, and lets clicks
/// through meanwhile. Doesn't change while a window is open.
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

    /// <summary>Once it shows, the group stays for so many seconds even if a fight begins, so that a text can be read to its end.</summary>
    [Content] private float _secondsToStay = 0;

    private Group _group = null!;
    private Tween? _fade;
    private int _calmChecks = ChecksUntilCalm;
    private int _checksToStay;
    private bool _isShown = true, _takesPointer;

    protected override void OnCreated()
    {
        _group = Get<Group>()!;
        _takesPointer = _group.TakesPointer;
        Every(CheckSeconds, Check, Clock.Game);
        if (!GameCore.Instance.PauseManager.IsPaused)
        {
            Check();
            _fade?.Stop();
            _group.Alpha = _isShown ? 1 : 0;
        }

        Stay();
    }

    private void Stay() => _checksToStay = (int)(_secondsToStay / CheckSeconds);

    private void Check()
    {
        var isNear = EnemiesManager.IsInitialized && EnemiesManager.Instance.IsHeroInFight(NearDistance);
        _calmChecks = isNear ? 0 : _calmChecks + 1;
        _checksToStay--;
        if (_isShown == (_calmChecks < ChecksUntilCalm == _isForFight) || (_isShown && _checksToStay > 0))
            return;

        _isShown = !_isShown;
        _group.TakesPointer = _isShown && _takesPointer;
        Stay();
        _fade?.Stop();
        _fade = _group.FadeTo(_isShown ? 1 : 0, FadeSeconds);
    }
}
