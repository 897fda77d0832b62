using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>Outlines, written as in SVG.</summary>
internal static class Shapes
{
    public static SKPath Svg(FormattableString outline) => SKPath.ParseSvgPathData(FormattableString.Invariant(outline));
}
