using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>Shows the time until an enemy respawns, at its place and on the map.</summary>
public sealed class EnemyRespawnTimer : Component
{
    [Content(Required = true)] private Label _respawnTimerText = null!;
    [Content] private Label? _respawnMapTimerText = null;

    private IDisposable? _ticker;

    private static EnemySpawnStateManager State => GameCore.Instance.EnemySpawnStateManager;

    /// <summary>
    /// Shows the time until a spawn point's enemy returns. The delay is in seconds from its death; the countdown goes on while the game is
    /// paused.
    /// </summary>
    public void ActivateTimerText(string point, long delay)
    {
        _ticker?.Dispose();
        Show(true);
        _ticker = Every(1, () => Tick(point, delay), Clock.Real);
        Tick(point, delay);

        // The enemy may have died before this start of the game, so this asks for the remaining time.
        State.TryGetRestOfTimeToSpawn(point, delay, out var rest);
        var due = new Timestamp(State.GetCurrentTime()).AddSeconds(rest).ToDateTime().ToLocalTime();
        GameCore.Instance.EventManager.PushEvent(new EnemyRespawnTimerEvent(due));
    }

    public void SetMapTimerTextEnableValue(bool value)
    {
        if (_respawnMapTimerText != null)
            _respawnMapTimerText.Object.Active = value;
    }

    public void SetMapTimerText(string text)
    {
        if (_respawnMapTimerText != null)
            _respawnMapTimerText.Text = text;
    }

    protected override void OnStarted()
    {
        if (_ticker == null)
            Show(false);
    }

    private void Tick(string point, long delay)
    {
        if (!State.TryGetRestOfTimeToSpawn(point, delay, out var rest))
        {
            _ticker?.Dispose();
            Show(false);
            return;
        }

        var time = TimeSpan.FromSeconds(rest);
        var text = GameCore.Instance.Localization.GetTranslation(
            LocalizationKeys.Battle.BossReturns, time.ToString(time.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss"));
        _respawnTimerText.Text = text;
        SetMapTimerText(text);
    }

    private void Show(bool value)
    {
        _respawnTimerText.Object.Active = value;
        SetMapTimerTextEnableValue(value);
    }
}
