using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Resources.Tables;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>The details of a hero: his name, damage and health with the gains of his next level, and his own ability.</summary>
public sealed class HeroInfoController : Component
{
    [Content(Required = true)] private Label _titleLabel = null!;
    [Content(Required = true)] private Label _descriptionLabel = null!;
    [Content(Required = true)] private SceneObject _attackRow = null!;
    [Content(Required = true)] private SceneObject _damagePerSecondRow = null!;
    [Content(Required = true)] private SceneObject _healthRow = null!;
    [Content(Required = true)] private SceneObject _ability = null!;
    [Content(Required = true)] private Image _abilityMedallion = null!;
    [Content(Required = true)] private Image _abilityIcon = null!;
    [Content(Required = true)] private Label _abilityName = null!;
    [Content(Required = true)] private Label _abilityDescription = null!;
    [Content(Required = true)] private IconsResources _abilityIcons = null!;

    public void Set(string heroId)
    {
        var (heroes, characteristics) = (GameCore.Instance.HeroesManager, GameCore.Instance.CharacteristicsManager);
        var hero = heroes.GetHeroData(heroId);
        (_titleLabel.Text, _descriptionLabel.Text) = (Translations.Get(hero.Name), Translations.Get(hero.DescriptionKey));
        var (damage, gain) = (characteristics.GetHeroDamage(heroId), characteristics.GetNextHeroDamage(heroId));
        SetStat(_attackRow, damage, gain);

        // Rounded as in the inventory.
        var run = GameCore.Instance.BattleManager;
        var damagePerSecond = MathF.Round(run.GetDamagePerSecond(new HeroChange(HeroId: heroId)));
        var next = MathF.Round(run.GetDamagePerSecond(new HeroChange(
            HeroId: heroId, MoreDamage: gain.GetValueOrDefault(), MoreCritChance: heroes.GetNextEffects(heroId, Stat.CritChance),
            MoreCritDamage: heroes.GetNextEffects(heroId, Stat.CritMultiplier))));
        SetStat(_damagePerSecondRow, damagePerSecond, gain == null ? null : next - damagePerSecond);
        SetStat(_healthRow, characteristics.GetHeroHpBase(heroId), characteristics.GetNextHeroHp(heroId));
        SetAbility(hero);
    }

    private static void SetStat(SceneObject row, float value, float? gain)
    {
        var shown = (long)MathF.Ceiling(value);
        row.Find("Value")!.Get<Label>()!.Text = Amounts.Format(shown);
        row.Find("Gain")!.Get<Label>()!.Text = gain == null ? "" : $"+{Amounts.Format((long)MathF.Ceiling(value + gain.Value) - shown)}";
    }

    private void SetAbility(HeroStatsData hero)
    {
        _ability.Active = GameCore.Instance.AbilitiesManager.AbilityDataById.TryGetValue(hero.DefaultAbility, out var ability);
        if (ability == null)
            return;

        _abilityIcons.TryGetItemById(ability.ID, out var icon);
        (_abilityMedallion.Piece, _abilityIcon.Picture) = ("Medallion." + hero.FrameType, icon);
        _abilityName.Text = Translations.Get(ability.Name);
        _abilityDescription.Text =
            GameCore.Instance.Localization.GetAbilityInfo(ability, LocalizationKeys.Meta.Heroes.AbilityInfo(ability.ID));
    }
}
