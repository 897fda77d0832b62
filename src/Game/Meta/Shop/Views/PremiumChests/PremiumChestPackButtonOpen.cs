using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>Asks for keys while the player has any, even too few; else for what the pack is sold for.</summary>
public sealed class PremiumChestPackButtonOpen : Component
{
    public enum BuyButton { Key, Real, Hard }

    [Content(Required = true)] private PriceButton _button = null!;
    [Content(Required = true)] private Label _caption = null!;
    [Content(Required = true)] private SceneObject _sale = null!;
    [Content(Required = true)] private Label _oldPrice = null!;

    private PremiumChestPackData _chest = null!;
    private BuyButton _way;
    private long _lastClickFrame = -1;

    private static ShopManager Shop => GameCore.Instance.ShopManager;

    /// <param name="chest">Null hides it.</param>
    public void Show(PremiumChestPackData? chest)
    {
        Object.Active = chest != null;
        if (chest == null)
            return;

        _chest = chest;
        _way = Shop.CanBuyChestPackForKey(chest.Key) ? BuyButton.Key
            : chest.SellType == ShopProductSellType.Hard ? BuyButton.Hard
            : BuyButton.Real;
        _caption.Text = Translations.Get(LocalizationKeys.PremiumChests.BuyLabel, chest.MultipleBuysCount);
        _button.Available = _way != BuyButton.Key || Shop.CanBuyPremiumChestPackForKey(chest);
        _button.Get<Image>()!.Piece = _way == BuyButton.Key ? "Button.Good" : "Button.Plain";
        if (_way == BuyButton.Key)
            _button.SetPrice($"{chest.MultipleBuysCount}/{Shop.GetChestKeyAmount(chest.Key)}", chest.Key.GetIconChestKey());
        else if (_way == BuyButton.Hard)
            _button.SetPrice(CurrencyType.Hard, chest.HardPrice);
        else
            _button.SetPrice(Shop.GetCost(chest));

        var oldPrice = _way == BuyButton.Real && chest.PriceMultiply != 1 ? StorePurchase.GetOldPrice(chest, chest.PriceMultiply) : null;
        (_sale.Active, _oldPrice.Text) = (oldPrice != null, $"<s>{oldPrice}</s>");
    }

    protected override void OnCreated() => _button.OnClick += Buy;

    private void Buy()
    {
        if (_lastClickFrame == Frame.Count)
            return;

        _lastClickFrame = Frame.Count;
        GetInParents<PremiumChestPackController>()!.Buy(_chest, _way);
    }
}
