using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Knows which parts of the screen the HUD covers, so that signs and bars in the world can avoid them.</summary>
public sealed class HudCover : SceneSingleton<HudCover>
{
    private const double CheckSeconds = 0.2;

    /// <summary>
    /// A widget nearer to the screen's edge than <see cref="EdgeGap"/> also covers the gap between them, and <see cref="BeyondEdge"/> more
    /// outside the screen.
    /// </summary>
    private const float EdgeGap = 60, BeyondEdge = 1000;

    /// <summary>The height of the bars and purses along the screen's upper edge.</summary>
    private const float TopStripHeight = 130;

    private readonly List<(Vector2 Low, Vector2 High)> _parts = [];

    /// <summary>Returns how far a sign overlaps a widget. The result is negative if it overlaps none.</summary>
    /// <param name="middle">On the screen.</param>
    /// <param name="reach">Half the size of the sign.</param>
    public float GetDepth(Vector2 middle, Vector2 reach)
    {
        var depth = float.NegativeInfinity;
        foreach (var (low, high) in _parts)
        {
            var inside = (high - low) / 2 + reach - Vector2.Abs(middle - (low + high) / 2);
            depth = Math.Max(depth, Math.Min(inside.X, inside.Y));
        }

        return depth;
    }

    /// <summary>Returns the height on the screen at which a sign is below the bars and purses at the upper edge.</summary>
    public float GetHeightBelowTopStrip(Vector2 middle, Vector2 reach)
    {
        var height = middle.Y;
        if (height + reach.Y < Screen.Height - TopStripHeight)
            return height;

        foreach (var (low, high) in _parts)
        {
            if (low.Y > Screen.Height - TopStripHeight && middle.X + reach.X > low.X && middle.X - reach.X < high.X)
                height = Math.Min(height, low.Y - reach.Y);
        }

        return height;
    }

    /// <summary>Returns the place on the screen, from its left edge, at which a sign is beside the panels there.</summary>
    public float GetPlaceBesidePanels(Vector2 middle, Vector2 reach)
    {
        var place = middle.X;
        foreach (var (low, high) in _parts)
        {
            if (low.X < 0 && high.X < Screen.Width / 2 && middle.Y + reach.Y > low.Y && middle.Y - reach.Y < high.Y)
                place = Math.Max(place, high.X + reach.X);
        }

        return place;
    }

    protected override void Subscribe() => Clock.Real.Every(CheckSeconds, Measure, this);

    private void Measure()
    {
        _parts.Clear();
        AddWidgetsIn(Object);
    }

    /// <summary>Adds the widgets below an object that cover something, which are those with an image.</summary>
    private void AddWidgetsIn(SceneObject parent)
    {
        for (var i = 0; i < parent.Children.Count; i++)
        {
            var child = parent.Children[i];
            // Widgets with a canvas of their own are effects and short messages over the HUD.
            if (!child.Active || child.Rectangle is not { } rectangle || child.Get<Canvas>() != null || child.Get<Group>() is { Alpha: 0 })
                continue;

            if (child.Get<Image>() is { Enabled: true, Alpha: > 0 })
                Add(rectangle);

            AddWidgetsIn(child);
        }
    }

    private void Add(Rectangle widget)
    {
        var low = widget.ToWorld(new Vector3(widget.LowerLeft, 0)).AsVector2();
        var high = widget.ToWorld(new Vector3(widget.LowerLeft + widget.ShownSize, 0)).AsVector2();
        (low, high) = (Stretch(low, Vector2.Zero, -BeyondEdge), Stretch(high, Screen.Size, BeyondEdge));

        // Most pictures lie on the widget around them.
        foreach (var part in _parts)
        {
            if (Vector2.Max(low, part.Low) == low && Vector2.Min(high, part.High) == high)
                return;
        }

        _parts.Add((low, high));
    }

    private static Vector2 Stretch(Vector2 corner, Vector2 edge, float beyond)
    {
        var gap = Vector2.Abs(corner - edge);
        return new(gap.X < EdgeGap ? edge.X + beyond : corner.X, gap.Y < EdgeGap ? edge.Y + beyond : corner.Y);
    }
}
