using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.Talents;

/// <summary>One level of a talent.</summary>
[SheetPageRef("Talents")]
public sealed class TalentCommonData : ParameteredData
{
    [SheetColumnName("Id", "ID")] public string ID { get; init; } = "";
    public TalentType Type { get; init; }
    public int Level { get; init; }

    /// <summary>
    /// The sum of all talent levels from which on an upgrade can give this level. At exactly this sum, the upgrade always goes to this
    /// talent.
    /// </summary>
    [JsonProperty("required_Level")]
    public int RequiredLevel { get; init; }

    public bool Enable { get; init; }
}

/// <summary>The price of an upgrade. Its id is the number of upgrades that were bought before.</summary>
[SheetPageRef("TalentsProgression")]
public sealed class TalentProgressionData : Entity
{
    [JsonProperty("currency_type")]
    public CurrencyType CurrencyType { get; init; }

    [JsonProperty("currency_cost")]
    public int CurrencyCost { get; init; }
}
