using System.Numerics;
using System.Security;
using System.Text;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Charts;

/// <summary>Writes a chart as SVG. Places and widths are in units of the world.</summary>
internal sealed class ChartCanvas(ChartGrid grid)
{
    private readonly StringBuilder _body = new();
    private readonly List<ChartSymbol> _symbols = [];

    public void Fill(Colour colour) =>
        _body.Append($"<rect width='{grid.ChartSize.X}' height='{grid.ChartSize.Y}' {Paint("fill", colour)}/>");

    /// <param name="grow">Added on every side.</param>
    public void Patch(GroundPatch patch, Colour colour, float grow = 0)
    {
        if (patch.Points is [var centre])
            Ellipses([(centre, new Vector2(patch.Width, patch.Depth > 0 ? patch.Depth : patch.Width) / 2 + new Vector2(grow))], colour);
        else
            Line(patch.Points, patch.Width + grow * 2, colour);
    }

    /// <summary>Draws all ellipses as a single shape, so that a transparent colour isn't darker where they overlap.</summary>
    public void Ellipses(IEnumerable<(Vector2 Centre, Vector2 Radii)> ellipses, Colour colour)
    {
        _body.Append($"<path transform='{FromWorld}' {Paint("fill", colour)} d='");
        foreach (var (centre, radii) in ellipses.Where(ellipse => ellipse.Radii is { X: > 0, Y: > 0 }))
        {
            var arc = $"a{radii.X:0.##} {radii.Y:0.##} 0 1 0 ";
            _body.Append($"M{centre.X - radii.X:0.##} {centre.Y:0.##}{arc}{radii.X * 2:0.##} 0{arc}{-radii.X * 2:0.##} 0Z");
        }

        _body.Append("'/>");
    }

    public void Line(IEnumerable<Vector2> points, float width, Colour colour, float dash = 0)
    {
        var path = string.Join('L', points.Select(point => $"{point.X:0.##} {point.Y:0.##}"));
        var dashes = dash > 0 ? $"stroke-dasharray='{dash} {dash}' stroke-linecap='butt'" : "";
        _body.Append($"<path transform='{FromWorld}' d='M{path}' fill='none' ")
            .Append($"{Paint("stroke", colour)} stroke-width='{width:0.##}' {dashes}/>");
    }

    public void Stamp(MappedSymbol stamp)
    {
        if (!_symbols.Contains(stamp.Symbol))
            _symbols.Add(stamp.Symbol);

        var at = grid.OnChart(stamp.Place);
        _body.Append($"<use href='#s{_symbols.IndexOf(stamp.Symbol)}' ")
            .Append($"transform='translate({at.X:0} {grid.ChartSize.Y - at.Y:0}) scale({stamp.Scale:0.##})'/>");
    }

    public byte[] ToSvg()
    {
        var size = grid.ChartSize;
        var symbols = string.Concat(
            _symbols.Select((symbol, number) => $"<g id='s{number}'>{string.Concat(symbol.Shapes.Select(Write))}</g>"));
        return Encoding.UTF8.GetBytes(
            $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 {size.X} {size.Y}'>" +
            $"<defs><clipPath id='edge'><rect width='{size.X}' height='{size.Y}'/></clipPath>{symbols}</defs>" +
            $"<g clip-path='url(#edge)' stroke-linejoin='round' stroke-linecap='round'>{_body}</g></svg>");
    }

    private string FromWorld => field ??=
        $"translate(0 {grid.ChartSize.Y}) scale({ChartGrid.Scale.X} {-ChartGrid.Scale.Y}) translate({-grid.Corner.X} {-grid.Corner.Y})";

    private static string Write(ChartShape shape) =>
        $"<path d='{SecurityElement.Escape(shape.Path)}' {Paint("fill", shape.Fill)} {Paint("stroke", shape.Line)} stroke-width='1.8'/>";

    private static string Paint(string kind, Colour? colour) =>
        colour is { } given ? $"{kind}='{given.ToString()[..7]}' {kind}-opacity='{given.A:0.##}'" : $"{kind}='none'";
}
