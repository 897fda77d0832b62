using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Meta.Offers;

public sealed class MergeOfferDataContainer : IDefinition
{
    public required MergeOfferCommonData CommonData { get; init; }

    [JsonIgnore]
    public IReadOnlySet<EquipmentType> EquipmentTypes => field ??= Named<EquipmentType>(CommonData.EquipmentTypes);

    [JsonIgnore]
    public IReadOnlySet<Rarity> Rarities => field ??= Named<Rarity>(CommonData.Rarities);

    private static HashSet<T> Named<T>(IReadOnlyList<string> names) where T : struct, Enum =>
        [.. Enum.GetValues<T>().Where(member => names.Contains(member.ToString()))];
}

[SheetPageRef("MergeOfferCommonData")]
public sealed class MergeOfferCommonData
{
    /// <summary>Seconds between two merge offers.</summary>
    public long Cooldown { get; init; }

    /// <summary>Only items with a listed type and rarity are offered. Unknown names are ignored.</summary>
    public IReadOnlyList<string> EquipmentTypes { get; init; } = [];

    /// <inheritdoc cref="EquipmentTypes"/>
    [SheetColumnName("Rarity")]
    public IReadOnlyList<string> Rarities { get; init; } = [];
}
