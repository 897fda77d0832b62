using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Modes.Dungeons;

public sealed class DungeonsDataContainer : IDefinition
{
    public required DungeonsCommonData CommonData { get; init; }

    [JsonProperty("dungeonsData")]
    public required EntityLookup<DungeonsData> Dungeons { get; init; }
}

/// <summary>How the strength of a dungeon's monsters changes. All are fractions: 1 is their plain strength.</summary>
[SheetPageRef("DungeonsCommon")]
public sealed class DungeonsCommonData
{
    public float IncreasePercent { get; init; }
    public float DecreasePercent { get; init; }
    public float MinPercent { get; init; }
}

/// <summary>Its id is the name of the dungeon's template, too.</summary>
[SheetPageRef("Dungeons")]
public sealed class DungeonsData : Entity
{
    /// <summary>Milliseconds from the start of a run.</summary>
    public long Cooldown { get; init; }
    public bool DecreaseStatsOnFail { get; init; }

    /// <summary>Minutes that one advert takes off the cooldown.</summary>
    public int TimerSkipRV { get; init; }

    /// <summary>Gold for a whole cooldown.</summary>
    public int TimerPrice { get; init; }
}
