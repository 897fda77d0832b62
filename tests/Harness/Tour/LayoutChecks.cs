using System.Numerics;
using System.Text.RegularExpressions;

namespace Harness.Tour;

/// <summary>Finds what a player would see is wrong with an open window.</summary>
public static partial class LayoutChecks
{
    private const float Tolerance = 1.5f;

    private static readonly Vector2[] Corners = [new(0.2f, 0.2f), new(0.8f, 0.2f), new(0.2f, 0.8f), new(0.8f, 0.8f)];

    /// <summary>One sentence for each fault at or below the object.</summary>
    public static List<string> FindFaults(SceneObject window)
    {
        Layout.RebuildAll();
        return [.. Check<Label>(window, FindFault), .. Check<Image>(window, FindFault), .. Check<Control>(window, FindFault)];
    }

    private static IEnumerable<string> Check<T>(SceneObject window, Func<T, string?> findFault) where T : Component =>
        from widget in Widgets.Visible<T>(window)
        let fault = findFault(widget)
        where fault != null
        select $"{widget.Object.Path[(window.Path.Length - window.Name.Length)..]}: {fault}";

    private static string? FindFault(Label label)
    {
        var text = label.Text;
        if (string.IsNullOrWhiteSpace(text) || label.Alpha <= 0)
            return null;

        if (KeyOrPlaceholder().IsMatch(text))
            return $"the text \"{text}\" shows a key or a placeholder";

        if (SpriteTag().Matches(text).FirstOrDefault(tag => Fonts.Sprite(tag.Groups[1].Value) == null) is { } unknown)
            return $"the text has no icon \"{unknown.Groups[1].Value}\"";

        if (label.Overflows)
            return $"the text \"{text}\" overflows";

        return FindCut(label.Object, Box.OfText(label)) is { } cut ? $"the text \"{text}\" is {cut}" : null;
    }

    private static string? FindFault(Image image)
    {
        if (image is not { Picture: null, Piece: null, Alpha: > 0, Fill: > 0 } || Box.Of(image.Object).Area < 1)
            return null;

        return image.KeepAspect ? "the icon is missing; switch off what isn't meant to show one"
            : image.Colour == Colour.White ? "the icon is missing, and a white square shows instead"
            : null;
    }

    private static string? FindFault(Control control)
    {
        if (Widgets.IsBackdrop(control))
            return null;

        var box = Box.Of(control.Object);
        if (FindCut(control.Object, box) is { } cut)
            return $"the control is {cut}";

        if (!control.IsUsable || !BackKey.Reaches(control)
            || Ancestors(control.Object).Any(at => at.Get<Embermoor.Engine.Group>() is { TakesPointer: false }))
        {
            return null;
        }

        if (IsInView(control.Object, box.Centre) && Widgets.HitAt(box.Centre) is var hit && hit?.IsWithin(control.Object) != true)
            return $"the control is covered or takes no pointer: a click lands on {hit?.Path ?? "nothing"}";

        // A small button on the corner of a tile is there on purpose.
        var other = Corners.Select(box.At).Where(point => IsInView(control.Object, point))
            .Select(point => Widgets.HitAt(point)?.GetInParents<Control>())
            .FirstOrDefault(other => other != null && !other.Object.IsWithin(control.Object) && !control.Object.IsWithin(other.Object)
                && !Widgets.IsBackdrop(other) && Box.Of(other.Object).Area > box.Area / 3);
        return other == null ? null : $"the control is partly covered by {other.Object.Path}";
    }

    /// <summary>Masks and the screen must hold all of it, except along the axes on which it can be scrolled into view.</summary>
    private static string? FindCut(SceneObject widget, Box box)
    {
        var (checksX, checksY) = (true, true);
        foreach (var at in Ancestors(widget))
        {
            if (at != widget && at.Rectangle?.Parts.Mask != null && Leaves(Box.Of(at)))
                return $"cut off by {at.Name}";

            if (at.Parent?.GetInParents<ScrollView>() is { } list && list.Content?.Object == at)
                (checksX, checksY) = (checksX && !list.Horizontal, checksY && !list.Vertical);
        }

        return Leaves(Box.OfScreen) ? "off the screen" : null;

        bool Leaves(Box bounds) =>
            (checksX && (box.Min.X < bounds.Min.X - Tolerance || box.Max.X > bounds.Max.X + Tolerance))
            || (checksY && (box.Min.Y < bounds.Min.Y - Tolerance || box.Max.Y > bounds.Max.Y + Tolerance));
    }

    private static bool IsInView(SceneObject widget, Vector2 point) =>
        Box.OfScreen.Contains(point) && Ancestors(widget).All(at => at.Rectangle?.Parts.Mask == null || at.Rectangle.Contains(point));

    /// <summary>Beginning with the widget itself.</summary>
    private static IEnumerable<SceneObject> Ancestors(SceneObject widget)
    {
        for (var at = widget; at != null; at = at.Parent)
            yield return at;
    }

    [GeneratedRegex(@"^[A-Za-z]+(_[A-Za-z0-9]+)+$|\{\d+(:[^}]*)?\}")]
    private static partial Regex KeyOrPlaceholder();

    [GeneratedRegex("""<sprite name="?([^">]*)"?>""")]
    private static partial Regex SpriteTag();
}
