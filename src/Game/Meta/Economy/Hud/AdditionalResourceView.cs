using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Economy.Hud;

public sealed class AdditionalResourceView : Component
{
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _amount = null!;

    public void Set(CurrencyType type, long amount) => (_icon.Picture, _amount.Text) = (type.GetIconCurrency(), $"{amount}");
}
