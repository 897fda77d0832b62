using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Charts;

/// <summary>
/// Paints a chapter's map, from the lowest layer up: wilds, water, clearings, trails, symbols, and fog over rooms that are still shut.
/// </summary>
public sealed class ChartPainter
{
    private const float Outline = 0.32f, ShoreWidth = 0.9f, WidestTrail = 5.5f, HubReach = 15;

    /// <summary>How far the banks of a flooded chapter reach on the map, in world units, so that their trees have room.</summary>
    private const float Bank = 3;
    private const float ThicketDepth = 13, FogReach = 20;

    private readonly ChapterMapData _land;
    private readonly ChartStyle _style;
    private readonly ChartGrid _grid;
    private readonly ChartCanvas _canvas;
    private readonly float[] _toClearing;

    /// <summary>Random numbers from a fixed seed, so that no tree moves when a gate opens.</summary>
    private readonly Random _random = new(1);

    private ChartPainter(ChapterMapData land)
    {
        (_land, _style, _grid, _canvas) = (land, land.Style, land.Grid, new ChartCanvas(land.Grid));
        _toClearing = _grid.DistancesTo(cell => land.Rooms[cell] != ChartRooms.None);
    }

    private bool IsFlooded => _land.Liquid?.Beyond != null;

    /// <summary>Paints the chart as SVG. Slow, so it should run on a worker thread.</summary>
    public static byte[] Paint(ChapterMapData land, IReadOnlySet<int> openRooms)
    {
        var painter = new ChartPainter(land);
        painter.PaintWilds();
        painter.PaintClearings();
        painter.PaintTrails();
        painter.PaintSymbols();
        painter.PaintFog(openRooms);
        return painter._canvas.ToSvg();
    }

    private static Colour Shade(Colour colour, float amount) =>
        Colour.Lerp(colour, amount < 0 ? Colour.Black : Colour.White, MathF.Abs(amount));

    private void PaintWilds()
    {
        var ground = IsFlooded ? _style.Liquid : _style.Wilds;
        _canvas.Fill(ground);
        foreach (var shade in (float[])[-0.05f, 0.05f])
            _canvas.Ellipses(Scatter(34).Select(place => (place, new Vector2(Between(8, 15), Between(5, 10)))), Shade(ground, shade));

        if (_land.Liquid is not { } liquid)
            return;

        if (IsFlooded)
        {
            var banks = _land.Clearings.FindAll(clearing => clearing.Deck == null);
            PaintAll(banks, Shade(_style.Liquid, 0.12f), Bank + 3);
            PaintAll(banks, _style.Shore, Bank + ShoreWidth);
            PaintAll(liquid.Islands, _style.Shore, ShoreWidth);
            PaintAll(banks, _style.Wilds, Bank);
        }
        else
        {
            PaintPools(liquid.Pools);
        }

        PaintAll(liquid.Islands, _style.Wilds);
    }

    private void PaintPools(List<GroundPatch> pools)
    {
        PaintAll(pools, _style.Shore, ShoreWidth / 2);
        PaintAll(pools, Shade(_style.Liquid, 0.12f));
        PaintAll(pools, _style.Liquid, -ShoreWidth);
    }

    private void PaintClearings()
    {
        PaintAll(_land.Clearings, _style.Ink, Outline);
        foreach (var bridge in _land.Clearings.Where(clearing => clearing.Deck != null))
        {
            _canvas.Patch(bridge, _style.Planks);
            _canvas.Line(bridge.Points, bridge.Width, Shade(_style.Planks, -0.2f), dash: 0.6f);
        }

        // Narrow ones first, so that a clearing is painted over the ends of the paths into it.
        foreach (var piece in _land.Clearings.Where(clearing => clearing.Deck == null).SelectMany(Pieces).OrderBy(piece => piece.Width))
            _canvas.Patch(piece, ColourAt((piece.Points[0] + piece.Points[^1]) / 2));

        foreach (var square in _land.Patches.Where(patch => patch is { Paved: true, Points: [var centre] } && IsWalkable(centre)))
            _canvas.Patch(square, _style.Ink.WithAlpha(0.1f), -1);

        PaintPools(_land.Liquid?.Pools.FindAll(pool => pool.Points.All(IsWalkable)) ?? []);
    }

    private void PaintTrails()
    {
        var trails = _land.Patches.FindAll(patch => patch is { Points.Count: > 1, Width: <= WidestTrail }
            && patch.Points.All(IsWalkable));
        foreach (var trail in trails)
            _canvas.Line(trail.Points, 1.2f, _style.Trail);
        foreach (var trail in trails.Where(trail => !trail.Paved || trail.Points.Count > 2))
            _canvas.Line(trail.Points, 0.3f, _style.TrailDashes, dash: 0.9f);
    }

    private void PaintSymbols()
    {
        var stamps = Scatter(2.6f).Select(SymbolAt).OfType<MappedSymbol>()
            .Where(stamp => _land.Symbols.TrueForAll(own => Vector2.Distance(own.Place, stamp.Place) > own.Scale * 2.5f));
        foreach (var stamp in stamps.Concat(_land.Symbols).OrderByDescending(stamp => stamp.Place.Y))
            _canvas.Stamp(stamp);
    }

    private MappedSymbol? SymbolAt(Vector2 place)
    {
        var (distance, chance) = (_toClearing[_grid.CellAt(place)], _random.NextSingle());
        if (IsWet(place, distance))
            return chance < 0.02f && distance > Bank + 4 ? new MappedSymbol(_style.Ripple, place) : null;

        // A symbol is drawn upwards from its position, so the cells north of it have to be clear, too.
        var isClear = distance > 1.3f && _toClearing[_grid.CellAt(place + new Vector2(0, 3))] > 0;
        var grove = MathF.Sin(place.X * 0.11f + MathF.Sin(place.Y * 0.07f) * 2)
            * MathF.Sin(place.Y * 0.12f + MathF.Sin(place.X * 0.05f) * 2);
        if (isClear && chance < (distance < ThicketDepth + grove * 6 ? 0.85f : grove - 0.45f))
            return Pick(_style.Thicket, place, Between(0.85f, 1.25f));

        if (distance > ThicketDepth + 6 && grove < -0.3f && chance < 0.12f)
            return Pick(_style.Distance, place, Between(0.8f, 1.4f));

        return chance > 0.93f ? new MappedSymbol(_style.Tuft, place) : null;
    }

    private void PaintFog(IReadOnlySet<int> openRooms)
    {
        var toOpen = _grid.DistancesTo(cell => openRooms.Contains(_land.Rooms[cell]));
        var toShut = _grid.DistancesTo(cell => _land.Rooms[cell] != ChartRooms.None && !openRooms.Contains(_land.Rooms[cell]));
        var puffs = (
            from place in Scatter(2.6f)
            let cell = _grid.CellAt(place)
            where toShut[cell] < FogReach && toShut[cell] < toOpen[cell] + 2
            select (Place: place, Depth: toOpen[cell], Radius: MathF.Min(toOpen[cell] - 1, Between(4.6f, 6.8f)))).ToList();

        PaintPuffs(puffs, Shade(_style.Fog, -0.45f), 0);
        PaintPuffs(puffs.Where(puff => puff.Depth > 4.5f), Shade(_style.Fog, -0.22f), 1.2f);
        PaintPuffs(puffs.Where(puff => puff.Depth > 10), _style.Fog, 2.2f);

        // Billows, or a wide bank would be one flat colour.
        foreach (var place in Scatter(12).Where(place => toOpen[_grid.CellAt(place)] > 15 && toShut[_grid.CellAt(place)] < 11).Reverse())
        {
            var billow = Enumerable.Range(-2, 5)
                .Select(i => (Place: place + new Vector2(i * 2.8f, Math.Abs(i) * 0.7f), Radii: new Vector2(1, 1.3f) * Between(2, 2.9f)))
                .ToList();
            _canvas.Ellipses(billow, Shade(_style.Fog, -0.14f));
            _canvas.Ellipses(billow.Select(puff => (puff.Place + Vector2.UnitY * 1.1f, puff.Radii * 1.05f)), _style.Fog);
        }
    }

    private void PaintPuffs(IEnumerable<(Vector2 Place, float Depth, float Radius)> puffs, Colour colour, float shrink) =>
        _canvas.Ellipses(puffs.Select(puff => (puff.Place, new Vector2(puff.Radius - shrink))), colour);

    private void PaintAll(List<GroundPatch> patches, Colour colour, float grow = 0)
    {
        foreach (var patch in patches)
            _canvas.Patch(patch, colour, grow);
    }

    /// <summary>Cuts a path into short pieces, since it may lead through several areas with different colours.</summary>
    private static IEnumerable<GroundPatch> Pieces(GroundPatch clearing) => clearing.Points.Count == 1 ? [clearing] :
        from leg in clearing.Points.Zip(clearing.Points.Skip(1))
        let count = (int)(Vector2.Distance(leg.First, leg.Second) / 4) + 1
        from i in Enumerable.Range(0, count)
        select new GroundPatch
        {
            Width = clearing.Width,
            Points = [Vector2.Lerp(leg.First, leg.Second, (float)i / count), Vector2.Lerp(leg.First, leg.Second, (i + 1f) / count)],
        };

    /// <summary>The colour of the area with the nearest enemy spawn point. Spawn points in the same room take precedence.</summary>
    private Colour ColourAt(Vector2 place)
    {
        if (place.Y < 7 && Vector2.Distance(place, new Vector2(0, -10)) < HubReach)
            return _style.Hub;

        var room = _land.Rooms.Near(place);
        return _land.Areas.SelectMany(area => area.Places, (area, home) => (area.Look.Colour, Home: home))
            .OrderBy(spawn => _land.Rooms[_grid.CellAt(spawn.Home)] != room)
            .ThenBy(spawn => Vector2.DistanceSquared(spawn.Home, place))
            .Select(spawn => spawn.Colour)
            .FirstOrDefault(_style.Clearing);
    }

    private bool IsWalkable(Vector2 place) => _toClearing[_grid.CellAt(place)] <= 1;

    private bool IsWet(Vector2 place, float toClearing) => _land.Liquid is { } liquid
        && !liquid.Islands.Exists(island => island.Inside(place) > 0)
        && (liquid.Pools.Exists(pool => pool.Inside(place) > -1)
            || (IsFlooded && (toClearing > Bank || !_land.Clearings.Exists(bank => bank.Deck == null && bank.Inside(place) > -Bank))));

    private IEnumerable<Vector2> Scatter(float spacing)
    {
        for (var z = 0f; z < _grid.Rows; z += spacing)
        {
            for (var x = 0f; x < _grid.Columns; x += spacing)
                yield return _grid.Corner + new Vector2(x + Between(0, spacing * 0.8f), z + Between(0, spacing * 0.8f));
        }
    }

    private MappedSymbol? Pick(List<ChartSymbol> symbols, Vector2 place, float scale) =>
        symbols.Count == 0 ? null : new MappedSymbol(symbols[_random.Next(symbols.Count)], place, scale);

    private float Between(float low, float high) => low + _random.NextSingle() * (high - low);
}
