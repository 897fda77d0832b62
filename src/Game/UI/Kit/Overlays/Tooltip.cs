using System.Numerics;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>
/// Shows a text when the pointer has moved to a widget and stays there, such as the name of a button that only has an icon. It goes with the
/// next key.
/// </summary>
public sealed class Tooltip : Component, IPointerEnter, IPointerExit
{
    private const double RestSeconds = 0.45;
    private const float Gap = 12;

    /// <summary>How far the tooltip is above or below the widget.</summary>
    [Content] private float _distance = Gap;

    private IDisposable? _wait;
    private Vector2? _unmovedAt;
    private SceneObject? _shown;

    public string TextKey { get; set; } = "";

    [Content(ByCodeOnly = true)]
    public object?[] Arguments { get; set; } = [];

    public string Text => Translations.Get(TextKey, Arguments);

    /// <summary>Shows the tooltip above the widget, for one that has a caption below it.</summary>
    public bool Above { get; set; }

    /// <summary>Shows the tooltip at the left of the widget, for one that has others above it.</summary>
    public bool Left { get; set; }

    void IPointerEnter.OnPointerEnter(PointerEvent pointer)
    {
        Hide();
        // When a window closes, the pointer may rest on a button of the fight, and nobody has asked for its text before it moves.
        _unmovedAt = pointer.Moved == Vector2.Zero ? Pointer.Position : null;
        _wait = Clock.Real.After(RestSeconds, ShowOnceMoved, this);
    }

    void IPointerExit.OnPointerExit(PointerEvent pointer) => Hide();

    protected override void OnDisabled() => Hide();

    private void ShowOnceMoved()
    {
        if (Pointer.Position == _unmovedAt)
            _wait = Clock.Real.After(RestSeconds, ShowOnceMoved, this);
        else
            Show();
    }

    /// <summary>Shows the tooltip below the widget, or above it if there isn't enough room. It always stays on the screen.</summary>
    private void Show()
    {
        if (TextKey.Length == 0 || TooltipSign.IsInTheWay)
            return;

        _shown = Content.Load<Template>("TooltipSign")!.Spawn();
        var sign = _shown.Children[0].Rectangle!;
        _shown.GetInChildren<Label>()!.Text = Text;
        Layout.Rebuild(sign);

        var low = Rectangle.ToWorld(new Vector3(Rectangle.LowerLeft, 0));
        var high = Rectangle.ToWorld(new Vector3(Rectangle.LowerLeft + Rectangle.ShownSize, 0));
        var reach = sign.ShownSize / 2 + new Vector2(Gap);
        var rise = sign.ShownSize.Y / 2 + _distance;
        var place = Left
            ? new Vector2(low.X - reach.X, (low.Y + high.Y) / 2)
            : new Vector2((low.X + high.X) / 2, !Above && low.Y > rise + reach.Y ? low.Y - rise : high.Y + rise);
        sign.AnchoredPosition = Vector2.Clamp(place, reach, Screen.Size - reach);
    }

    private void Hide()
    {
        _wait?.Dispose();
        if (_shown.Exists())
            _shown.Destroy();

        (_wait, _shown) = (null, null);
    }
}
