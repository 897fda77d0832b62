/*
 * Each frame, DebugStatsInfo reads a figure from the battle for every StatInfo under its panel and
 * hands it over. StatInfo then formats the figure into its label, but only when it differs from
 * the one shown. While the panel is hidden, nothing is read.
 */
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats;

public enum HeroStat
{
    Damage, Health, MaxHealth, HealMultiplier, CritChance, CritMultiplier, AttackSpeed, HeadshotChance, Experience, DodgeChance,
}

/// <summary>Shows the hero's current stats on the battle screen.</summary>
public sealed class DebugStatsInfo : Component, IUpdate
{
    [Content(Required = true)] private SceneObject _panel = null!;

    private List<StatInfo> _lines = [];

    [Content(ByCodeOnly = true)]
    public bool IsShown { get => _panel.Active; set => _panel.Active = value; }

    public void Update()
    {
        if (!IsShown)
            return;

        foreach (var line in _lines)
            line.Set(Read(GameCore.Instance.BattleManager, line.Stat));
    }

    /// <summary>
    /// Includes inactive lines, so a line that starts hidden is still found. The list is collected
    /// once and doesn't pick up lines created later.
    /// </summary>
    protected override void OnCreated() => _lines = _panel.GetAllInChildren<StatInfo>(inactiveToo: true);

    private static float Read(BattleManager battle, HeroStat stat)
    {
        var (health, damage) = (battle.Player.HealthCharacteristic, battle.Player.ProjectileDamageCharacteristic);
        // DodgeChance has no arm of its own. The last arm serves it, and would also serve a new
        // HeroStat that was given no arm.
        return stat switch
        {
            HeroStat.Damage => damage.BaseDamage,
            HeroStat.Health => health.Health,
            HeroStat.MaxHealth => health.MaxHealth,
            HeroStat.HealMultiplier => health.HealMultiplier,
            HeroStat.CritChance => damage.CritChance,
            HeroStat.CritMultiplier => damage.CritMultiplier,
            HeroStat.AttackSpeed => damage.AttackSpeed,
            HeroStat.HeadshotChance => damage.HeadshotChance,
            HeroStat.Experience => battle.Progression.Experience,
            _ => health.DodgeChance,
        };
    }
}

/// <summary>Shows a stat on the label of the same object. The label's authored text is the format string.</summary>
public sealed class StatInfo : Component
{
    /// <summary>
    /// Taken from the label before the first write, which replaces the placeholder with a number.
    /// </summary>
    private string? _format;
    /// <summary>
    /// Null until the first call, so even a first value of 0 is written.
    /// </summary>
    private float? _shown;

    public HeroStat Stat { get; set; }

    public void Set(float value)
    {
        if (value == _shown)
            return;

        var label = Get<Label>()!;
        label.Text = string.Format(_format ??= label.Text, _shown = value);
    }
}
