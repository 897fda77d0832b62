using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>Shows on a shop button what a purchase costs. The button is green if it costs nothing or an advert.</summary>
public static class ShopButtonFaces
{
    private const string Plain = "Button.Plain", Green = "Button.Good";

    public static void ShowFree(this PriceButton button) => Dress(button, Green, Translations.Get(LocalizationKeys.Shop.Free)).HidePrice();

    public static void ShowAdvert(this PriceButton button) =>
        Dress(button, Green, $"<sprite name=AD> {Translations.Get(LocalizationKeys.Shop.Ads)}").HidePrice();

    /// <param name="word">A text in front of the price.</param>
    public static void ShowGold(this PriceButton button, long price, string word = "") =>
        Dress(button, Plain, word).SetPrice(CurrencyType.Hard, price);

    public static void ShowPrice(this PriceButton button, StoreEntity product) => Dress(button, Plain, "").SetPrice(product);

    /// <summary>Shows a price in keys, and smaller how many the player has: "1/3".</summary>
    public static void ShowKeys(this PriceButton button, int needed, ChestKeyType key)
    {
        var owned = GameCore.Instance.ShopManager.GetChestKeyAmount(key);
        Dress(button, Plain, "").SetPrice(
            $"<color={(owned < needed ? "Loss" : "Gain")}>{needed}<size=65%>/{owned}</size></color>", key.GetIconChestKey());
        button.Available = owned >= needed;
        var tooltip = button.Get<Tooltip>()!;
        (tooltip.TextKey, tooltip.Arguments) = (LocalizationKeys.Shop.KeysTooltip, [needed, owned]);
    }

    public static void ShowUnavailable(this PriceButton button, string reason) =>
        Dress(button, Plain, reason, isAvailable: false).HidePrice();

    private static PriceButton Dress(PriceButton button, string piece, string word, bool isAvailable = true)
    {
        (button.Get<Image>()!.Piece, button.Text, button.Available) = (piece, word, isAvailable);
        button.Get<Tooltip>()?.TextKey = "";
        return button;
    }
}
