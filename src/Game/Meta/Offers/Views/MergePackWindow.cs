using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Views;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The window that offers the missing third piece of a fusion.</summary>
public sealed class MergePackWindow : FramedWindow<MergePackWindowData>
{
    [Content(Required = true)] private Image _picture = null!;
    [Content(Required = true)] private Label _itemName = null!;
    [Content(Required = true)] private List<ItemSlot> _owned = [];
    [Content(Required = true)] private ItemSlot _offered = null!;
    [Content(Required = true)] private OfferPriceView _price = null!;

    private static GameCore Game => GameCore.Instance;
    private EquipmentData Item => WindowData!.EquipmentData;
    private MergeOfferStoreEntity Product => Game.MergeOfferManager.GetPackStoreEntity(Item.Rarity);

    protected override void OnCreated()
    {
        base.OnCreated();
        _price.Buy.OnClick += () => StorePurchase.Run(
            answer => Game.ShopManager.TryToBuyMergePack(Product, Game.ShopManager.GetReward(Item.ID), answer), HideRequest);
    }

    protected override void Refresh()
    {
        var entry = ItemEntry.Of(Item);
        (_picture.Picture, _itemName.Text) = (entry.Icon, entry.Name);
        _offered.Set(entry);
        foreach (var slot in _owned)
        {
            slot.Set(entry);
            slot.IsTaken = true;
        }

        if (Product.Discount > 0)
            _price.Show(Product, Product.PriceMultiplty, Translate(LocalizationKeys.Offers.MergeDiscount, Product.Discount));
        else
            _price.Show(Product, oldPriceFactor: 0, badge: null);
    }

    protected override void OnCloseRequested()
    {
        Game.EventManager.PushEvent(new DiscardOfferEvent(MergeOfferManager.MergeOfferId));
        HideRequest();
    }
}
