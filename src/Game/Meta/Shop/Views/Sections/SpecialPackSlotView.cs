using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Badges;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Meta.Shop.Views.Sections;

public sealed class SpecialPackSlotView : Component
{
    [Content(Required = true)] private Label _header = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private SpecialPackIconView _icons = null!;
    [Content(Required = true)] private PriceButton _buy = null!;
    [Content(Required = true)] private Notification _notification = null!;

    private SpecialPack _pack = null!;
    private BuyButtonType _way;

    public void Show(SpecialPack pack)
    {
        var shop = GameCore.Instance.ShopManager;
        var (box, left) = (shop.GetSpecialPackBox(pack).Data, shop.GetSpecialPackOpensLeft(pack));
        (_pack, Object.Name) = (pack, pack.Data.ID);
        _header.Text = Translations.Get(box.Name);
        _description.Text =
            $"{Translations.Get(box.Description)}\n<color=Gilt>{Translations.Get(LocalizationKeys.Shop.Remaining)}: {left}</color>";
        _icons.Initialize(pack.Data.Icon, box.Icon);

        _way = shop.CanBuySpecialPackForFree(pack) ? BuyButtonType.Free
            : shop.CanBuySpecialPackForAds(pack) ? BuyButtonType.Ads
            : BuyButtonType.HardPrice;
        _notification.SetViewColor(_way == BuyButtonType.Free ? NotificationIconColor.Red : NotificationIconColor.Green);
        _notification.SetActive(_way != BuyButtonType.HardPrice);
        if (left == 0)
            _buy.ShowUnavailable(Translations.Get(LocalizationKeys.Shop.SoldOut));
        else if (_way == BuyButtonType.Free)
            _buy.ShowFree();
        else if (_way == BuyButtonType.Ads)
            _buy.ShowAdvert();
        else
            _buy.ShowGold(shop.SpecialPackPrice(pack));
    }

    protected override void OnCreated() => _buy.OnClick += () => GetInParents<SpecialPackController>()!.Open(_pack, _way);
}
