using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Modes;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Darkens the field while the hero falls, says who has beaten him, and lifts when he wakes at home.</summary>
public sealed class DeathVeil : Component
{
    [Content(Required = true)] private Group _group = null!;

    [Content(Required = true)] private SceneObject _words = null!;
    [Content(Required = true)] private Label _killer = null!;

    /// <summary>Seconds from the hero's death to the fade.</summary>
    [Content] private float _delay = 0.8f;
    [Content] private float _fallDuration = 0.6f;
    [Content] private float _riseDuration = 0.8f;

    private Tween? _fade;

    /// <summary>A sentence that names the boss with this id. Empty for all other enemies, since they have no names.</summary>
    public static string DescribeKiller(string? enemyId)
    {
        var name = LocalizationKeys.Battle.BossName(enemyId ?? "");
        return GameCore.Instance.Localization.HasTranslation(name)
            ? Translations.Get(LocalizationKeys.Battle.SlainBy, Translations.Get(name))
            : "";
    }

    protected override void OnCreated()
    {
        _group.Alpha = 0;
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<PlayerDeath>(OnDeath);
        events.SubscribeTo<PlayerRiseStarted>(OnRise);
    }

    private void OnDeath(PlayerDeath e)
    {
        // Waves and duels have a result of their own, which would lie over these words.
        var modes = GameCore.Instance.BattleModeManager;
        _words.Active = !modes.IsRunning(BattleModes.Waves | BattleModes.Arena) && !modes.IsResultDue;
        _killer.Text = DescribeKiller(e.EnemyId);
        Fade(1, _fallDuration).Delay(_delay);
    }

    private void OnRise(PlayerRiseStarted e) => Fade(0, _riseDuration);

    private Tween Fade(float alpha, float duration)
    {
        _fade?.Stop();
        return _fade = _group.FadeTo(alpha, duration);
    }
}
