using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Views;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Meta.Offers.Views;

/// <summary>
/// The price of a store product on the buy button, with the crossed-out old price and a badge. Updates itself when the store delivers
/// prices.
/// </summary>
public sealed class OfferPriceView : Component
{
    [Content(Required = true)] private PriceButton _buy = null!;
    [Content(Required = true)] private Label _oldPrice = null!;
    [Content(Required = true)] private SceneObject _badge = null!;
    [Content(Required = true)] private Label _badgeText = null!;

    private ShopManager _shop = null!;
    private StoreEntity? _product;
    private float _oldPriceFactor;

    public PriceButton Buy => _buy;

    /// <param name="oldPriceFactor">0 shows no old price.</param>
    /// <param name="badge">Null shows none.</param>
    public void Show(StoreEntity product, float oldPriceFactor, string? badge)
    {
        (_product, _oldPriceFactor) = (product, oldPriceFactor);
        (_badge.Active, _badgeText.Text) = (badge != null, badge ?? "");
        UpdatePrice();
    }

    protected override void OnCreated() => (_shop = GameCore.Instance.ShopManager).OnPricesUpdated += UpdatePrice;

    protected override void OnDestroyed() => _shop.OnPricesUpdated -= UpdatePrice;

    private void UpdatePrice()
    {
        if (_product == null)
            return;

        var oldPrice = StorePurchase.GetOldPrice(_product, _oldPriceFactor);
        (_oldPrice.Object.Active, _oldPrice.Text) = (oldPrice != null, $"<s>{oldPrice}</s>");
        _buy.SetPrice(_product);
    }
}
