using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;

namespace Embermoor.UI.Kit.Counters;

/// <summary>Shows the exact amount of a currency, without the short form for large numbers.</summary>
public sealed class CurrencyAmountUI : Component
{
    [Content] private CurrencyType _currencyType = CurrencyType.Soft;
    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private Image _currencyImage = null!;
    [Content(Required = true)] private CurrencyIcons _currencyAtlas = null!;

    private CurrencyManager _wallet = null!;

    protected override void OnCreated()
    {
        _wallet = GameCore.Instance.CurrencyManager;
        _currencyImage.Picture = _currencyAtlas.Get(_currencyType, CurrencyViewPlacement.Default);
    }

    protected override void OnEnabled()
    {
        _wallet.CurrencyAmountChanged += Refresh;
        Refresh(_currencyType);
    }

    protected override void OnDisabled() => _wallet.CurrencyAmountChanged -= Refresh;

    private void Refresh(CurrencyType changed) =>
        _amount.Text = _wallet.GetCurrencyAmount(_currencyType).ToString("N0", PluralFormatter.Numbers);
}
