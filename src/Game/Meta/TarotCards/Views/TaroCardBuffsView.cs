using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.Resources.Tables;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.TarotCards.Views;

/// <summary>The ability that a card strengthens and the stat that it raises, each with what the next tier adds.</summary>
public sealed class TaroCardBuffsView : Component
{
    [Content(Required = true)] private StatInfoSlot _buff = null!;
    [Content(Required = true)] private StatInfoSlot _stat = null!;
    [Content(Required = true)] private IconsResources _abilityIcons = null!;

    public void Set(EquipmentData card, EquipmentData next)
    {
        var (percent, ability) = GetBuff(card);
        var gain = GetBuff(next).Percent - percent;
        _buff.Set(
            Translations.Get(LocalizationKeys.Tarot.Buff(card.Name)), Amounts.FormatGain(percent), gain > 0 ? Amounts.FormatGain(gain) : "",
            _abilityIcons.TryGetItemById(ability, out var icon) ? icon : null);

        _stat.Object.Active = card.Stats.Count > 0;
        if (card.Stats.Count == 0)
            return;

        var (stat, value) = card.Stats.First();
        var statGain = next.Stats.GetValueOrDefault(stat) - value;
        _stat.Set(
            Translations.Get(LocalizationKeys.Meta.Inventory.StatKey(stat)), EquipmentManager.ConvertStatToString(stat, value),
            statGain > 0 ? EquipmentManager.ConvertStatToString(stat, statGain) : "", stat.GetIconStat());
    }

    private static (float Percent, string Ability) GetBuff(EquipmentData card) =>
        GameCore.Instance.AbilitiesManager.Find(card.Ability.Values.Take(1)).FirstOrDefault()?.EffectsData is [var effect, ..]
            ? (100 * effect.GetFloatParam("multiplier"), effect.GetStringParam("activator"))
            : (0, "");
}
