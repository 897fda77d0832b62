using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;

namespace Embermoor.Modes.LocationMap;

public sealed class LocationMapDataContainer : IDefinition
{
    public required MapCommonData MapCommonData { get; init; }
    public required HomewardBoneOfferInfo OfferInfo { get; init; }
    public required EntityLookup<ChaptersTeleportData> ChaptersTeleportData { get; init; }
    public required EntityLookup<TeleportCostData> TeleportCostData { get; init; }
}

[SheetPageRef("MapCommonData")]
public sealed class MapCommonData
{
    /// <summary>Shows every room and marker on the map, even behind gates that were never opened.</summary>
    public bool OpenAllMap { get; init; }
}

/// <summary>How many wishbones, which pay for teleports, the player gets for a payment and for watching an advert.</summary>
[SheetPageRef("HomewardBoneOffersData")]
public sealed class HomewardBoneOfferInfo
{
    public long RewardValue { get; init; }
    public long CostValue { get; init; }
    public CurrencyType CostCurrency { get; init; }
    public long RvRewardValue { get; init; }
}

/// <summary>The hero's level from which he can travel to a chapter by the map. The id is the chapter's.</summary>
[SheetPageRef("ChaptersTeleportData")]
public sealed class ChaptersTeleportData : Entity
{
    public int OpenFromLevel { get; init; }
}

/// <summary>The price of a teleport in wishbones. The id is the name of a <see cref="TeleportKind"/>.</summary>
[SheetPageRef("TeleportPrice")]
public sealed class TeleportCostData : Entity
{
    public long Cost { get; init; }
}

public enum TeleportKind { Hub, Dungeon, Chapter }
