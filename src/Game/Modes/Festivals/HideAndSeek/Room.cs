using Embermoor.Engine;
using Embermoor.Modes.Gates;
using Embermoor.Modes.Lands;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>An area of the loaded chapter, with the level from which the hero gets into all its parts.</summary>
public sealed record Room(int PlayerLevel, IReadOnlyList<Spot> Spots)
{
    public static IEnumerable<Room> FindAllRooms() => Scenes.FindAll<ChapterArea>().GroupBy(area => area.Number).Select(parts => new Room(
        parts.Max(part => part.Object.GetAllInChildren<Gate>(inactiveToo: true)
            .Select(gate => gate.RequireLevelForOpen).Where(level => level >= 0).DefaultIfEmpty().Min()),
        [.. parts.SelectMany(part => part.Object.GetAllInChildren<Spot>())]));

    public IEnumerable<Transform> GetSpawnPointByType(HideAndSeekType hideAndSeekType)
    {
        var kind = hideAndSeekType switch
        {
            HideAndSeekType.Default => SpotKind.Hiding,
            HideAndSeekType.Special => SpotKind.SpecialHiding,
            _ => throw new ArgumentOutOfRangeException(nameof(hideAndSeekType)),
        };
        return Spots.Where(spot => spot.Kind == kind).Select(spot => spot.Transform);
    }
}
