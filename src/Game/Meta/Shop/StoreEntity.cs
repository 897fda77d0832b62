using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop;

/// <summary>Something that is sold through the store.</summary>
public class StoreEntity : Entity
{
    private const string UnknownPrice = "99,99 $";

    [JsonProperty("android_store_id")]
    [SheetColumnName("Android_StoreId")]
    public string? ProductStoreId { get; init; }

    [JsonProperty("ios_store_id")]
    [SheetColumnName("IOS_StoreId")]
    public string? IosStoreId { get; init; }

    /// <summary>Shown while the store has named no price. Null when this is not sold at all.</summary>
    [JsonProperty("default_store_price")]
    public string? DefaultStorePrice { get; init => field = value?.Length == 0 ? UnknownPrice : value; }

    [JsonProperty("analytics_index")]
    public string? AnalyticsIndex { get; init; }

    /// <summary>Bought once and for good: restoring gives it back.</summary>
    [JsonIgnore]
    public virtual bool IsLasting => IsSubscription;

    [JsonIgnore]
    public virtual bool IsSubscription => false;

    /// <summary>Its name at the checkout.</summary>
    [JsonIgnore]
    public virtual string TitleKey => $"product_{ID}";

    /// <summary>Its icon at the checkout.</summary>
    [JsonIgnore]
    public virtual string PictureName => "offer";

    /// <summary>The store puts the game's own id and a dot before the product's.</summary>
    public bool IsSoldAs(string storeProductId) => !string.IsNullOrEmpty(ProductStoreId)
        && (storeProductId == ProductStoreId || storeProductId.EndsWith("." + ProductStoreId, StringComparison.Ordinal));
}
