using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    private Dictionary<Stat, StatData>? _stats;

    public required EntityLookup<EquipmentData> Equipment { get; init; }
    public required IReadOnlyList<EquipmentProgressionData> EquipmentProgression { get; init; }
    public required IReadOnlyList<EquipmentUpgradeData> EquipmentUpgrade { get; init; }
    public required IReadOnlyList<FusionData> Fusion { get; init; }
    public required EntityLookup<MaterialData> Materials { get; init; }
    public required EntityLookup<RandomItemsData> RandomItems { get; init; }

    [JsonProperty("stats")]
    public required IReadOnlyList<StatData> AllStats { get; init; }

    [JsonIgnore]
    public IReadOnlyDictionary<Stat, StatData> Stats => _stats ??= AllStats.ToDictionary(data => data.Stat);

    /// <summary>The icon of a piece of equipment or a material.</summary>
    public bool TryGetItemIconKey(string itemId, [NotNullWhen(true)] out string? icon)
    {
        icon = Equipment.TryGetValue(itemId, out var equipment) ? equipment.Icon
            : Materials.TryGetValue(itemId, out var material) ? material.Icon
            : null;
        return icon != null;
    }

    /// <summary>
    /// Builds the index while the definitions are read, so that a stat listed twice is an error at once and not at the first use.
    /// </summary>
    [OnDeserialized]
    private void IndexStats(StreamingContext _) => _stats = AllStats?.ToDictionary(data => data.Stat);
}
