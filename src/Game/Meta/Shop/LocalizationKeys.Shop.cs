namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Shop
    {
        public const string SafeTimeHour = "Window_shop_safe_time_1";
        public const string SafeTimeDay = "Window_shop_safe_time_2";
        public const string Take = "Window_shop_take";
        public const string Free = "Window_shop_safe_free";
        public const string NoAds = "product_no_ads";
        public const string NoAdsBought = "NoAds_bought";
        public const string Ads = "Window_shop_safe_ads";
        public const string OpenFirst = "Window_shop_safe_open_1";
        public const string OpenSecond = "Window_shop_safe_open_2";
        public const string Remaining = "Window_shop_specialbox_remaining";
        public const string FirstBuy = "Window_shop_firstbuy";
        public const string InstantBuy = "Window_shop_instant_buy";
        public const string BoxesRenew = "Shop_boxes_renew";
        public const string KeysTooltip = "Shop_keys_tooltip";
        public const string SoldOut = "Shop_sold_out";
    }
}
