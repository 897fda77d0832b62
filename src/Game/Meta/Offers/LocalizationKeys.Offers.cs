namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Offers
    {
        public const string Value = "Window_offer_shop_label_sale";
        public const string MergeDiscount = "MergeOffer_discount";
        public const string SubscriptionPeriod = "Subscription_every";
    }
}
