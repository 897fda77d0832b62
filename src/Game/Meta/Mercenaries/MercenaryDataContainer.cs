using System.Runtime.Serialization;
using Embermoor.Core.Balance;
using Newtonsoft.Json;
using static Embermoor.Meta.Mercenaries.AltarUpgradeData;

namespace Embermoor.Meta.Mercenaries;

public sealed class MercenaryDataContainer : IDefinition
{
    private readonly Dictionary<UpgradeType, Dictionary<int, AltarUpgradeData>> _tracks = [];

    public required MercenarySettingsData MercenarySettings { get; init; }
    [JsonProperty("mercenariesData")] public required EntityLookup<MercenaryData> Mercenaries { get; init; }
    [JsonProperty("mercenaryCommonData")] public required EntityLookup<MercenaryCommonData> MercenaryCommon { get; init; }
    public required AltarCommonData AltarCommonData { get; init; }
    public required IReadOnlyList<AltarUpgradeData> AltarUpgradeData { get; init; }

    /// <summary>The levels of one type of altar upgrade, by their number.</summary>
    public IReadOnlyDictionary<int, AltarUpgradeData> GetAltarUpgrades(UpgradeType track) =>
        _tracks.GetValueOrDefault(track) ?? throw new ArgumentException($"No upgrades collection for {track} upgrade");

    public int GetMaxUpgradeLevel(UpgradeType track) => GetAltarUpgrades(track).Keys.Append(0).Max();

    /// <summary>Groups the altar upgrades by type and level. Throws if a type has a level twice.</summary>
    [OnDeserialized]
    private void SplitTracks(StreamingContext context)
    {
        foreach (var track in Enum.GetValues<UpgradeType>())
            _tracks[track] = (AltarUpgradeData ?? []).Where(row => row.Upgrade == track).ToDictionary(row => row.UpgradeLevel);
    }
}
