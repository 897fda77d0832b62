using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Points from the edge of the map to a quest's place while that is out of sight, and leads there when it is clicked.</summary>
public sealed class MapCompass : Component
{
    private static readonly Vector2 Margin = new(84);

    /// <summary>Between its middle and the end of a name beside it, or the middle of one above or below it.</summary>
    private static readonly Vector2 Clearance = new(36, 51);

    [Content(Required = true)] private Transform _needle = null!;
    [Content(Required = true)] private Button _button = null!;

    public event Action? Clicked;

    /// <summary>On the chart.</summary>
    [Content(ByCodeOnly = true)] public Vector2 Place { get; set; }

    /// <param name="middle">The place on the chart that is in the middle of the map.</param>
    /// <param name="reach">How far the map shows the chart around it.</param>
    /// <param name="names">Names on the chart. It covers none, but moves aside along the edge.</param>
    public void Point(Vector2 middle, Vector2 reach, IReadOnlyList<Label> names)
    {
        var away = Place - middle;
        Object.Active = Vector2.Clamp(away, -reach, reach) != away;
        if (!Object.Active)
            return;

        var spot = Vector2.Clamp(away, Margin - reach, reach - Margin);
        var isBeside = spot.Y == away.Y;
        foreach (var name in names)
        {
            var gap = spot - (name.Object.Rectangle!.AnchoredPosition - middle);
            var lack = Clearance + new Vector2(name.PreferredWidth / 2, 0) - Vector2.Abs(gap);
            if (lack is { X: > 0, Y: > 0 })
                spot += isBeside ? new Vector2(0, MathF.CopySign(lack.Y, gap.Y)) : new Vector2(MathF.CopySign(lack.X, gap.X), 0);
        }

        Object.Rectangle!.AnchoredPosition = spot;
        _needle.LocalAngles = new(0, 0, -float.RadiansToDegrees(MathF.Atan2(away.X, away.Y)));
    }

    protected override void OnCreated() => _button.OnClick += () => Clicked?.Invoke();
}
