using Embermoor.Meta.Consumables;
using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    [JsonProperty("consumablesData")]
    public required EntityLookup<ConsumablesData> Consumables { get; init; }
}
