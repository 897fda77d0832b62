using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Points from the edge of the map to a quest's place while that is out of sight, and leads there when it is clicked.</summary>
public sealed class MapCompass : Component
{
    private static readonly Vector2 Margin = new(84);

    [Content(Required = true)] private Transform _needle = null!;
    [Content(Required = true)] private Button _button = null!;

    public event Action? Clicked;

    /// <summary>On the chart.</summary>
    [Content(ByCodeOnly = true)] public Vector2 Place { get; set; }

    /// <param name="middle">The place on the chart that is in the middle of the map.</param>
    /// <param name="reach">How far the map shows the chart around it.</param>
    public void Point(Vector2 middle, Vector2 reach)
    {
        var away = Place - middle;
        Object.Active = Vector2.Clamp(away, -reach, reach) != away;
        Object.Rectangle!.AnchoredPosition = Vector2.Clamp(away, Margin - reach, reach - Margin);
        _needle.LocalAngles = new(0, 0, -float.RadiansToDegrees(MathF.Atan2(away.X, away.Y)));
    }

    protected override void OnCreated() => _button.OnClick += () => Clicked?.Invoke();
}
