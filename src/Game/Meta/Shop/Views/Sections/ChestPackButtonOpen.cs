using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Badges;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>Shows the cheapest way to open a chest right now. A click asks for the way that is shown.</summary>
public sealed class ChestPackButtonOpen : Component
{
    [Content(Required = true)] private PriceButton _button = null!;
    [Content] private Notification? _notification = null;

    public event Action<BuyButtonType>? Clicked;

    public BuyButtonType Way { get; private set; }

    private static ShopManager Shop => GameCore.Instance.ShopManager;

    public void UpdateView(ChestPackData chest)
    {
        Way = Shop.CanBuyChestPackForFree(chest) ? BuyButtonType.Free
            : Shop.CanBuyChestPackForAds(chest) ? BuyButtonType.Ads
            : Shop.CanBuyChestPackForKey(chest.Key) && !Shop.IsDiscountOnPack(chest) ? BuyButtonType.Key
            : BuyButtonType.HardPrice;
        switch (Way)
        {
            case BuyButtonType.Free:
                _button.ShowFree();
                break;
            case BuyButtonType.Ads:
                _button.ShowAdvert();
                break;
            case BuyButtonType.Key:
                _button.ShowKeys(1, chest.Key);
                break;
            default:
                var price = Shop.ChestPackPrice(chest);
                _button.ShowGold(price, price < chest.HardPrice ? $"<size=70%><s>{Amounts.Format(chest.HardPrice)}</s></size>" : "");
                break;
        }

        _notification?.SetViewColor(Way == BuyButtonType.Ads ? NotificationIconColor.Green : NotificationIconColor.Red);
        _notification?.SetActive(Shop.PackAvailableForPurchase(chest) > 0);
    }

    protected override void OnCreated() => _button.OnClick += () => Clicked?.Invoke(Way);
}
