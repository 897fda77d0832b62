using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Economy.Hud;

/// <summary>A panel on the HUD with the balances of the less common currencies.</summary>
public sealed class AdditionalResourcesPanel : Component
{
    private static readonly CurrencyType[] Currencies = [CurrencyType.HeroProgress, CurrencyType.BloodEssence];

    [Content(Required = true)] private ListView _rows = null!;

    private CurrencyManager _wallet = null!;

    protected override void OnEnabled()
    {
        _wallet = GameCore.Instance.CurrencyManager;
        _wallet.CurrencyAmountChanged += OnBalanceChanged;
        _rows.Fill<AdditionalResourceView, CurrencyType>(Currencies, Show);
    }

    protected override void OnDisabled() => _wallet.CurrencyAmountChanged -= OnBalanceChanged;

    private void Show(AdditionalResourceView row, CurrencyType type) => row.Set(type, _wallet.GetCurrencyAmount(type));

    private void OnBalanceChanged(CurrencyType type)
    {
        if (Array.IndexOf(Currencies, type) is >= 0 and var index)
            Show(_rows.ViewAt<AdditionalResourceView>(index), type);
    }
}
