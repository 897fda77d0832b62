using System.Text;
using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>The outlines of the kit's shapes, as SVG paths.</summary>
internal static class KitPaths
{
    public static SKPath Svg(FormattableString outline) => SKPath.ParseSvgPathData(FormattableString.Invariant(outline));

    public static SKPath Of(KitShape shape, SKRect r, float notch)
    {
        notch = MathF.Min(notch, MathF.Min(r.Width, r.Height) / 2);
        return shape switch
        {
            // The game's signature shape: corners notched by small circles, as on an old ticket or a saloon sign.
            KitShape.Plate => Corners(r, notch, outward: 0),
            KitShape.Round when notch > 0 => Corners(r, notch, outward: 1),
            KitShape.Oval => Svg(
                $"""
                M{r.Left} {r.MidY}A{r.Width / 2} {r.Height / 2} 0 0 1 {r.Right} {r.MidY}
                A{r.Width / 2} {r.Height / 2} 0 0 1 {r.Left} {r.MidY}Z
                """),
            KitShape.Diamond => Svg($"M{r.MidX} {r.Top}L{r.Right} {r.MidY}L{r.MidX} {r.Bottom}L{r.Left} {r.MidY}Z"),
            KitShape.Glass => Glass(r),
            KitShape.Tab => Svg(
                $"""
                M{r.Left} {r.Bottom}V{r.Top + notch}A{notch} {notch} 0 0 0 {r.Left + notch} {r.Top}
                H{r.Right - notch}A{notch} {notch} 0 0 0 {r.Right} {r.Top + notch}V{r.Bottom}Z
                """),
            KitShape.Ribbon => Ribbon(r, notch),
            KitShape.Rays => Rays(r),
            _ => Svg($"M{r.Left} {r.Top}H{r.Right}V{r.Bottom}H{r.Left}Z"),
        };
    }

    private static SKPath Corners(SKRect r, float n, int outward) => Svg(
        $"""
        M{r.Left + n} {r.Top}H{r.Right - n}A{n} {n} 0 0 {outward} {r.Right} {r.Top + n}
        V{r.Bottom - n}A{n} {n} 0 0 {outward} {r.Right - n} {r.Bottom}
        H{r.Left + n}A{n} {n} 0 0 {outward} {r.Left} {r.Bottom - n}
        V{r.Top + n}A{n} {n} 0 0 {outward} {r.Left + n} {r.Top}Z
        """);

    /// <summary>The eight corners of a lantern's glass.</summary>
    private static SKPath Glass(SKRect r)
    {
        var outline = new StringBuilder();
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 4);
            outline.Append(
                FormattableString.Invariant($"{(i == 0 ? 'M' : 'L')}{r.MidX + cos * r.Width / 2} {r.MidY + sin * r.Height / 2}"));
        }

        return SKPath.ParseSvgPathData(outline.Append('Z').ToString());
    }

    /// <summary>The two swallow tails of a ribbon; the plate lies over their inner ends.</summary>
    private static SKPath Ribbon(SKRect r, float cut) => Svg(
        $"""
        M{r.Left} {r.Top}H{r.Left + cut * 3.3f}V{r.Bottom}H{r.Left}L{r.Left + cut} {r.MidY}Z
        M{r.Right} {r.Top}H{r.Right - cut * 3.3f}V{r.Bottom}H{r.Right}L{r.Right - cut} {r.MidY}Z
        """);

    /// <summary>A dozen beams from the middle.</summary>
    private static SKPath Rays(SKRect r)
    {
        const int count = 12;
        var outline = new StringBuilder();
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            var (sin2, cos2) = MathF.SinCos((i + 0.5f) * MathF.Tau / count);
            outline.Append(FormattableString.Invariant(
                $"""
                M{r.MidX} {r.MidY}L{r.MidX + cos * r.Width / 2} {r.MidY + sin * r.Height / 2}
                L{r.MidX + cos2 * r.Width / 2} {r.MidY + sin2 * r.Height / 2}Z
                """));
        }

        return SKPath.ParseSvgPathData(outline.ToString());
    }
}
