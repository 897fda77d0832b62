using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Modes.Dungeons;

public sealed class DungeonsDataContainer : IDefinition
{
    public required DungeonsCommonData CommonData { get; init; }

    [JsonProperty("dungeonsData")]
    public required EntityLookup<DungeonsData> Dungeons { get; init; }
}

/// <summary>
/// How much stronger a dungeon's monsters become with a victory and weaker with a defeat, and the least strength they can have. All values
/// are fractions of the normal health and damage: 0.1 is 10 %.
/// </summary>
[SheetPageRef("DungeonsCommon")]
public sealed class DungeonsCommonData
{
    public float IncreasePercent { get; init; }
    public float DecreasePercent { get; init; }
    public float MinPercent { get; init; }
}

/// <summary>A dungeon. The id is also the name of the dungeon's template.</summary>
[SheetPageRef("Dungeons")]
public sealed class DungeonsData : Entity
{
    /// <summary>Milliseconds from the hero's entry until the dungeon can be entered again.</summary>
    public long Cooldown { get; init; }
    public bool DecreaseStatsOnFail { get; init; }

    /// <summary>Minutes that one advert takes off the cooldown.</summary>
    public int TimerSkipRV { get; init; }

    /// <summary>Price in gold for skipping the whole cooldown.</summary>
    public int TimerPrice { get; init; }
}
