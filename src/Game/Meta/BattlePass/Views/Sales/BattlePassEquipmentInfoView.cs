using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views.Info;

namespace Embermoor.Meta.BattlePass.Views.Sales;

/// <summary>The details of an item on the track. If the item needs the premium pass, a button leads to the offers.</summary>
public sealed class BattlePassEquipmentInfoView : ShopEquipmentInfoView
{
    [Content(Required = true)] private Button _buttonBuyPremium = null!;

    public event Action? BuyPremiumRequest;

    public void SetBuyPremiumButtonState(bool isShown) => _buttonBuyPremium.Object.Active = isShown;

    protected override void OnCreated()
    {
        base.OnCreated();
        _buttonBuyPremium.OnClick += () =>
        {
            HideRequest();
            BuyPremiumRequest?.Invoke();
        };
    }
}
