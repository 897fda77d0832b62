using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.Resources.Tables;
using Embermoor.Services.Sounds;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.StatSellers;

public sealed record UpgradeStatsWindowData(IReadOnlyList<UpgradeType> UpgradeTypes, UpgradeStatsSource Source) : IWindowData
{
    public string WindowName => "UpgradeStatsWindow";
    public WindowType Type => WindowType.UpgradeStats;
    public WindowPriority Priority => WindowPriority.Encounter;
}

/// <summary>The person whom the window shows for a source of stats, with his name and his words.</summary>
[Content]
public sealed class StatSeller
{
    public UpgradeStatsSource Source { get; set; }
    [Content(Required = true)] public Template Figure { get; set; } = null!;
    public string NameKey { get; set; } = "";
    public string SpeechKey { get; set; } = "";

    /// <summary>His words once the player has bought all levels.</summary>
    public string FarewellKey { get; set; } = "";
}

/// <summary>Sells levels of the hero's stats, and stays open for more.</summary>
public sealed class UpgradeStatsWindow : BaseAbilitySelectionWindow<UpgradeStatsWindowData>
{
    [Content(Required = true)] private List<StatSeller> _sellers = [];
    [Content(Required = true)] private IconsResources _statIcons = null!;
    [Content(Required = true)] private SceneObject _speech = null!;

    protected override AbilityHolder Holder => default;

    private static UpgradeStatsManager Upgrades => GameCore.Instance.UpgradeStatsManager;
    private StatSeller Seller => _sellers.Find(seller => seller.Source == WindowData!.Source) ?? _sellers[0];

    protected override void OnCreated()
    {
        base.OnCreated();
        Own(ConsumableChanges.Subscribe(WindowFrame.Invalidate));
    }

    protected override void ProcessShow()
    {
        Get<FigureView>()!.Show(Seller.Figure);
        base.ProcessShow();
    }

    protected override void Refresh()
    {
        var isSoldOut = WindowData!.UpgradeTypes.All(static type => Upgrades.GetCurrentStatsData(type) == null);
        WindowFrame.Title = Translate(Seller.NameKey);
        _speech.GetInChildren<Label>()!.SetTranslatedText(Translate(isSoldOut ? Seller.FarewellKey : Seller.SpeechKey));
        Initialize();
    }

    protected override IReadOnlyList<string> LoadData() =>
        [.. WindowData!.UpgradeTypes.Select(type => Upgrades.GetStatDataByType(type)!.Name)];

    protected override void InitializeView(SelectAbilityView view, string? abilityId)
    {
        if (abilityId == null)
            ((SelectStatView)view).Disable();
        else
            ((SelectStatView)view).SetData(GetViewParams(Upgrades.GetStatDataByName(abilityId)!));
    }

    protected override void AbilitySelected(string? abilityId)
    {
        var type = Upgrades.GetStatTypeById(abilityId!);
        var level = Upgrades.GetCurrentLevel(type);
        GameCore.Instance.UpgradeShopManager.UpgradeStat(abilityId!);
        if (Upgrades.GetCurrentLevel(type) > level)
        {
            AbilityViews.OfType<SelectStatView>().First(view => view.AbilityId == abilityId).PlayBought();
            AudioController.Instance.PlaySound(UISounds.NpcAcept);
        }

        Refresh();
        GameCore.Instance.EventManager.PushEvent(new UpgradeStatButtonTriggeredEvent(WindowData!.Source));
    }

    private StatViewParams GetViewParams(StatsData stat)
    {
        // The purchase adds to the damage before abilities. The heroes' page shows the same number.
        var isAttack = stat.Type == UpgradeType.Attack;
        var hero = GameCore.Instance.CharacteristicsManager;
        var value = isAttack ? hero.DamageBase : Upgrades.GetCurrentStatValue(stat.Type);
        var next = Upgrades.GetCurrentStatsData(stat.Type);
        var bought = next?.Value ?? 0;
        var gain = hero.GetGain(stat.Type, bought);
        var description = next == null
            ? Format(value)
            : Translate(stat.Description, Format(value), StatViewParams.NextValueColour + Format(value + gain));
        _statIcons.TryGetItemById(stat.Name, out var icon);
        return new StatViewParams(stat.Name, Translate(stat.Name), description, icon)
        {
            Note = $"{Translate(stat.Name + "_info")}\n{DescribeInFight()}".TrimEnd(),
            CurrencyType = stat.Currency,
            Cost = next?.Cost,
            NeedLevel = Upgrades.IsNeedHeroLevel(stat.Type) ? next!.HeroLevel : null,
            Level = Upgrades.GetCurrentLevel(stat.Type),
            MaxLevel = Upgrades.GetMaxLevel(stat.Type),
        };

        string DescribeInFight() => stat.Type switch
        {
            UpgradeType.Attack => CharacteristicController.DescribeDamagePerSecond(new HeroChange(MoreDamage: gain)),
            UpgradeType.Health => CharacteristicController.DescribeHealth(value * Upgrades.GetBonus(stat.Type), gain),
            UpgradeType.AttackSpeed => CharacteristicController.DescribeDamagePerSecond(new HeroChange(MoreSpeed: bought)),
            UpgradeType.CriticalChance => CharacteristicController.DescribeDamagePerSecond(new HeroChange(MoreCritChance: bought)),
            UpgradeType.CriticalPercentDamage => CharacteristicController.DescribeDamagePerSecond(new HeroChange(MoreCritDamage: bought)),
            _ => "",
        };

        string Format(float amount) => (amount * Upgrades.GetBonus(stat.Type)).ToString(stat.Format, PluralFormatter.Numbers);
    }
}
