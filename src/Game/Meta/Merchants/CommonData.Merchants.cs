using Embermoor.Meta.Merchants;
using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    [JsonProperty("shopSpawnsData")]
    public required EntityLookup<ShopSpawnCommonData> ShopSpawnsCommon { get; init; }
}
