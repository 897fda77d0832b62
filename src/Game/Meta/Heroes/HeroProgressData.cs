using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Meta.Heroes;

public enum ProgressEffectTarget { Unknown, Hero, AllHeroes }

/// <summary>What a value means: an amount to add (Addendum), or a share of the stat (PercentMultiplier: 0.1 is 10 %).</summary>
public enum StatValueKind { Addendum, PercentMultiplier }

/// <summary>A stat bonus that a hero gets at a certain level. Its id is the hero's id.</summary>
[SheetPageRef("HeroProgress")]
public sealed class HeroProgressData : Entity
{
    public int Level { get; init; }

    [JsonProperty("target")]
    [SheetColumnName("Target")]
    public ProgressEffectTarget EffectTarget { get; init; }

    public Stat Stat { get; init; }
    public StatValueKind ValueKind { get; init; }

    /// <summary>How the value is written for the player: 0.03 is "3%" as a PercentMultiplier and "0.03" as an Addendum.</summary>
    public StatValueKind FormatValueKind { get; init; }

    public float Value { get; init; }
}
