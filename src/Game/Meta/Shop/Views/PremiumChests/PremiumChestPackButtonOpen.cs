using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Meta.Shop.Views.Sections;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>
/// The button that buys premium chests. It asks for keys if the player has any, even too few, and otherwise for the chest's price.
/// </summary>
public sealed class PremiumChestPackButtonOpen : Component
{
    public enum BuyButton { Key, Real, Hard }

    [Content(Required = true)] private PriceButton _button = null!;
    [Content(Required = true)] private Label _caption = null!;

    /// <summary>The small line below the price, with the crossed-out old price, or the price in keys in words.</summary>
    [Content(Required = true)] private SceneObject _tag = null!;
    [Content(Required = true)] private Label _tagWords = null!;

    private PremiumChestPackData _chest = null!;
    private BuyButton _way;
    private long _lastClickFrame = -1;

    private static ShopManager Shop => GameCore.Instance.ShopManager;

    /// <param name="chest">Null hides the button.</param>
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
        if (_way == BuyButton.Key)
            _button.ShowKeys(chest.MultipleBuysCount, chest.Key);
        else if (_way == BuyButton.Hard)
            _button.ShowGold(chest.HardPrice);
        else
            _button.ShowPrice(chest);

        var words = GetTagWords();
        (_tag.Active, _tagWords.Text) = (words != null, words ?? "");

        // Below a price that the player can pay, red would look like a refusal.
        _tag.Get<Image>()!.Piece = _way == BuyButton.Key && _button.Available ? "Tag.Plain" : "Tag";
    }

    protected override void OnCreated() => _button.OnClick += Buy;

    private string? GetTagWords()
    {
        if (_way == BuyButton.Key)
            return Translations.Get(LocalizationKeys.Shop.KeysTooltip, _chest.MultipleBuysCount, Shop.GetChestKeyAmount(_chest.Key));

        return _way == BuyButton.Real && _chest.PriceMultiply != 1 && StorePurchase.GetOldPrice(_chest, _chest.PriceMultiply) is { } oldPrice
            ? $"<s>{oldPrice}</s>"
            : null;
    }

    private void Buy()
    {
        if (_lastClickFrame == Frame.Count)
            return;

        _lastClickFrame = Frame.Count;
        GetInParents<PremiumChestPackController>()!.Buy(_chest, _way);
    }
}
