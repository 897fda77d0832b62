using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>The stats of a piece of equipment, and below them its abilities.</summary>
public sealed class EquipmentStatsView : Component
{
    [Content(Required = true)] private ListView _stats = null!;
    [Content(Required = true)] private ListView _abilities = null!;
    [Content] private int _maxLines = 8;

    /// <param name="showGains">Adds what the next level brings.</param>
    public void Set(EquipmentData item, int level, bool showGains = false)
    {
        var core = GameCore.Instance;
        var stats = item.Stats.Keys.Where(stat => LocalizationKeys.Meta.Inventory.StatKey(stat).Length > 0);
        _stats.Fill(stats.Take(_maxLines), (StatInfoSlot row, Stat stat) => row.Set(
            Translations.Get(LocalizationKeys.Meta.Inventory.StatKey(stat)),
            EquipmentManager.ConvertStatToString(stat, core.EquipmentManager.GetStatValue(item, stat, level)),
            showGains ? GetGain(item, stat, level) : "",
            stat.GetIconStat()));

        var abilities = item.Ability.Values.Where(id => !string.IsNullOrEmpty(id));
        _abilities.Fill(abilities.Take(_maxLines - _stats.Count), (Label line, string id) =>
            line.Text = core.Localization.GetAbilityInfo(core.AbilitiesManager.GetAbility(id).Data));
    }

    private static string GetGain(EquipmentData item, Stat stat, int level)
    {
        var equipment = GameCore.Instance.EquipmentManager;
        var gain = equipment.GetStatValue(item, stat, level + 1) - equipment.GetStatValue(item, stat, level);
        return gain != 0 ? EquipmentManager.ConvertStatToString(stat, gain) : "";
    }
}
