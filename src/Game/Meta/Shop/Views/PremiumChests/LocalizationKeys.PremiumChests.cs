namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class PremiumChests
    {
        public const string BuyLabel = "shop_premium_chest_buy_label";
    }
}
