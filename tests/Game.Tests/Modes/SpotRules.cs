using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Modes.Lands;

namespace Game.Tests.Modes;

/// <summary>The places that every chapter keeps free.</summary>
public sealed class SpotRules(MapProblems problems)
{
    private const float MonstersReach = 9, KeepersReach = 30, PersonsRadius = 0.5f;
    private const int Herbs = 6;

    /// <summary>How many in each of the four areas.</summary>
    private static readonly Dictionary<SpotKind, int[]> Wanted = new()
    {
        [SpotKind.Crate] = [6, 6, 6, 6],
        [SpotKind.Urn] = [3, 3, 3, 3],
        [SpotKind.Hiding] = [2, 2, 2, 2],
        [SpotKind.SpecialHiding] = [2, 2, 2, 2],
        [SpotKind.Reliquary] = [0, 5, 0, 0],
        [SpotKind.Mercenary] = [0, 1, 0, 0],
        [SpotKind.Angel] = [0, 1, 0, 0],
        [SpotKind.Demon] = [0, 1, 0, 0],
        [SpotKind.Scout] = [0, 0, 1, 0],
        [SpotKind.Protect] = [0, 0, 1, 0],
        [SpotKind.Engineer] = [0, 0, 0, 1],
        [SpotKind.FortuneTeller] = [0, 0, 0, 1],
    };

    public void Check(int chapter, List<Spot> spots, List<EnemySpawnPoint> points, Walk walk)
    {
        foreach (var (kind, wanted) in Wanted)
        {
            var found =
                wanted.Select((_, i) => spots.Count(spot => spot.Kind == kind && spot.GetInParents<ChapterArea>()?.Number == i + 1));
            problems.Check(found.SequenceEqual(wanted),
                $"The areas have {string.Join(' ', found)} of {kind}, not {string.Join(' ', wanted)}");
        }

        problems.Check(chapter == 1 || spots.Count(spot => spot.Kind == SpotKind.Herb) == Herbs, $"The chapter needs {Herbs} herbs");
        var keeper = points.Find(point => SpawnRules.IsLair(point) && point.GetInParents<ChapterArea>()?.Number == 2);
        foreach (var spot in spots)
        {
            problems.Check(spot.WorldPoints.All(point => walk.Reaches(point)), spot, "has a point where nobody can stand");
            if (spot.Kind is SpotKind.Mercenary or SpotKind.Protect)
                problems.Check(spot.Points.Count >= 3, spot, "needs three points or more");

            if (spot.Kind is SpotKind.Angel or SpotKind.Demon or SpotKind.Engineer or SpotKind.FortuneTeller or SpotKind.Scout)
            {
                problems.Check(points.All(point => IsFar(point, spot.Transform.Position, MonstersReach)), spot,
                    $"is within {MonstersReach} of a monster");
                problems.Check(!Walk.IsBlocked(spot.Transform.Position, PersonsRadius), spot, "is for somebody, but something stands there");
            }

            if (spot.Kind == SpotKind.Mercenary)
                problems.Check(!RoundOf(spot).Any(place => Walk.IsBlocked(place, 0.3f, "Frame")), spot, "patrols through a border");

            if (spot.Kind == SpotKind.Mercenary && keeper != null)
            {
                problems.Check(spot.WorldPoints.All(place => IsFar(keeper, place, KeepersReach)), spot,
                    $"patrols within {KeepersReach} of the keeper");
            }
        }
    }

    /// <summary>Some places on each way from one of its points to the next, and from the last to the first.</summary>
    private static IEnumerable<Vector3> RoundOf(Spot spot)
    {
        var points = spot.WorldPoints.ToList();
        return points.Zip(points.Skip(1).Append(points[0]))
            .SelectMany(way => Enumerable.Range(0, 40).Select(step => Vector3.Lerp(way.First, way.Second, step / 40f)));
    }

    private static bool IsFar(EnemySpawnPoint point, Vector3 place, float distance) => Vector3.Distance(point.Position, place) >= distance;
}
