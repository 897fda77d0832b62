using Embermoor.Core.Balance;

namespace Embermoor.Modes.LocationMap;

/// <summary>Rules of the map. The map itself is still to come.</summary>
public sealed class LocationMapDataContainer : IDefinition
{
    public required EntityLookup<ChaptersTeleportData> ChaptersTeleportData { get; init; }
}

/// <summary>From which level of a run on the hero can travel to a chapter.</summary>
public sealed class ChaptersTeleportData : Entity
{
    public int OpenFromLevel { get; init; }
}
