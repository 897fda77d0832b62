using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core;
using Embermoor.Engine;
using Embermoor.Modes.Gates;
using Embermoor.Modes.Lands;

namespace Embermoor.Modes.LocationMap.Charts;

/// <param name="Places">The positions of the area's enemy spawn points.</param>
public sealed record MappedArea(ChartArea Look, SceneObject Room, List<Vector2> Places);

public readonly record struct MappedSymbol(ChartSymbol Symbol, Vector2 Place, float Scale = 1);

/// <summary>
/// All that a chapter's map shows, read from the loaded chapter. It never changes, so the map can be painted on another thread.
/// </summary>
public sealed class ChapterMapData
{
    /// <summary>Obstacles that are closer to each other than this, in world units, share one symbol on the chart.</summary>
    private const float SymbolSpacing = 3;

    private ChapterMapData(SceneObject chapter, Ground ground, ChartStyle style)
    {
        (Style, Clearings, Patches, Liquid) = (style, ground.Clearings, ground.Patches, ground.Liquid);
        Gates = chapter.GetAllInChildren<Gate>(inactiveToo: true)
            .ConvertAll(gate => new ChartGate(gate.GateName, PlaceOf(gate), ChartGrid.OnGround(gate.Transform.Forward)));
        Grid = new ChartGrid(Clearings);
        Rooms = new ChartRooms(Grid, Clearings, Gates);

        AddLandmarks(chapter);
        foreach (var room in chapter.GetAllInChildren<ChapterArea>(inactiveToo: true))
        {
            if (style.Areas.Find(area => area.Room == room.Name) is { } look)
                AddArea(room.Object, look);
        }
    }

    public ChartStyle Style { get; }
    public ChartGrid Grid { get; }
    public ChartRooms Rooms { get; }
    public List<GroundPatch> Clearings { get; }
    public List<GroundPatch> Patches { get; }
    public Liquid? Liquid { get; }
    public List<ChartGate> Gates { get; }
    public List<MappedArea> Areas { get; } = [];
    public List<MappedSymbol> Symbols { get; } = [];

    /// <summary>
    /// Reads the data for the chart from a loaded chapter. Null if the chapter has no clearings. Its ground has to lie at the origin, like
    /// its hub.
    /// </summary>
    public static ChapterMapData? Read(SceneObject chapter, ChartStyle style) =>
        chapter.GetAllInChildren<Ground>(inactiveToo: true) is [{ Clearings.Count: > 0 } ground, ..]
            ? new ChapterMapData(chapter, ground, style)
            : null;

    private static Vector2 PlaceOf(Component component) => ChartGrid.OnGround(component.Transform.Position);

    private void AddLandmarks(SceneObject parent)
    {
        foreach (var child in parent.Children)
        {
            if (Style.Landmarks.Find(landmark => landmark.Objects.Contains(child.Name)) is { } landmark)
                Symbols.Add(new MappedSymbol(landmark.Symbol, ChartGrid.OnGround(child.Transform.Position), landmark.Scale));
            else
                AddLandmarks(child);
        }
    }

    private void AddArea(SceneObject room, ChartArea look)
    {
        Areas.Add(new MappedArea(look, room, room.GetAllInChildren<EnemySpawnPoint>(inactiveToo: true).ConvertAll(PlaceOf)));
        if (look.Symbols.Count == 0)
            return;

        var obstacles = room.GetAllInChildren<Collider>().Where(collider => collider.Object.Layer == Layers.ObstacleLayer);
        foreach (var place in obstacles.Select(PlaceOf))
        {
            if (Symbols.TrueForAll(other => Vector2.Distance(other.Place, place) > SymbolSpacing))
                Symbols.Add(new MappedSymbol(look.Symbols[Symbols.Count % look.Symbols.Count], place));
        }
    }
}
