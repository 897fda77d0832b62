using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>What the button of a ware can ask for. Green costs nothing that the player owns.</summary>
public static class ShopButtonFaces
{
    private const string Plain = "Button.Plain", Green = "Button.Good";

    public static void ShowFree(this PriceButton button) => Dress(button, Green, Translations.Get(LocalizationKeys.Shop.Free)).HidePrice();

    public static void ShowAdvert(this PriceButton button) =>
        Dress(button, Green, $"<sprite name=AD> {Translations.Get(LocalizationKeys.Shop.Ads)}").HidePrice();

    /// <param name="word">Stands before the price.</param>
    public static void ShowGold(this PriceButton button, long price, string word = "") =>
        Dress(button, Plain, word).SetPrice(CurrencyType.Hard, price);

    public static void ShowPrice(this PriceButton button, string price, VectorImage? icon = null) =>
        Dress(button, Plain, "").SetPrice(price, icon);

    /// <summary>As needed / owned, since one key can be one of many.</summary>
    public static void ShowKeys(this PriceButton button, int needed, ChestKeyType key)
    {
        var owned = GameCore.Instance.ShopManager.GetChestKeyAmount(key);
        button.ShowPrice($"<color={(owned < needed ? "Loss" : "Gain")}>{needed}/{owned}</color>", key.GetIconChestKey());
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
