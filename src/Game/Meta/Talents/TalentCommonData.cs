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

    /// <summary>The sum of all levels at which this one opens. Reaching exactly it forces this talent.</summary>
    [JsonProperty("required_Level")]
    public int RequiredLevel { get; init; }

    public bool Enable { get; init; }
}

/// <summary>The price of a step. Its id is how many steps were taken before.</summary>
[SheetPageRef("TalentsProgression")]
public sealed class TalentProgressionData : Entity
{
    [JsonProperty("currency_type")]
    public CurrencyType CurrencyType { get; init; }

    [JsonProperty("currency_cost")]
    public int CurrencyCost { get; init; }
}
