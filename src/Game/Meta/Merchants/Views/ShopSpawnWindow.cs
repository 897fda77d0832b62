using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Services.Sounds;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Merchants.Views;

public sealed record ShopSpawnWindowData(string ShopSpawnType) : IWindowData
{
    public string WindowName => "ShopSpawnWindow";
    public WindowType Type => WindowType.ShopSpawn;
    public WindowPriority Priority => WindowPriority.Encounter;
}

/// <summary>The window at a merchant's shadow. It tells which merchant can be summoned, and for what price.</summary>
public sealed class ShopSpawnWindow : BaseAbilitySelectionWindow<ShopSpawnWindowData>
{
    protected override AbilityHolder Holder => default;

    private static ShopSpawnsManager Merchants => GameCore.Instance.ShopSpawnsManager;

    protected override void Refresh() => Initialize();

    protected override IReadOnlyList<string> LoadData() => [WindowData!.ShopSpawnType];

    protected override void InitializeView(SelectAbilityView view, string? abilityId)
    {
        var merchant = Merchants.GetShopSpawnCommonData(abilityId!);
        var (currency, price) = merchant.CurrencyCost.Single();
        var icon = Content.Load<VectorImage>(merchant.ShopSpawnIconId);
        WindowFrame.Title = Translate(merchant.Title);
        ((SelectStatView)view).SetData(new StatViewParams(abilityId!, Translate(merchant.Name), Translate(merchant.Description), icon)
        {
            Note = Translate(LocalizationKeys.Merchants.SummonedOnce),
            CurrencyType = currency,
            Cost = price,
            NeedLevel = Merchants.IsNeedHeroLevel(merchant) ? merchant.HeroLevel : null,
        });
    }

    protected override void AbilitySelected(string? abilityId)
    {
        if (!Merchants.TryToBuy(abilityId!))
            return;

        AudioController.Instance.PlaySound(UISounds.RarePrizeShow);
        HideRequest();
    }
}
