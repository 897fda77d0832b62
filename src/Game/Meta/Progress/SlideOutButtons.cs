using Embermoor.Engine;

namespace Embermoor.Meta.Progress;

/// <summary>Small buttons that slide out from behind a HUD button while the pointer is over it.</summary>
public sealed class SlideOutButtons : Component, IPointerEnter, IPointerExit
{
    private const float Duration = 0.15f;

    [Content(Required = true)] private Rectangle _drawer = null!;

    /// <summary>How far the buttons slide, in screen units.</summary>
    [Content] private float _distance = 60;

    private Tween? _slide;

    public void OnPointerEnter(PointerEvent pointer)
    {
        _slide?.Stop();
        _drawer.Object.Active = true;
        _slide = _drawer.SlideXTo(0, Duration);
    }

    public void OnPointerExit(PointerEvent pointer) => Close();

    protected override void OnEnabled() => Close();

    private void Close()
    {
        _slide?.Stop();
        _drawer.Object.Active = false;
        _drawer.AnchoredPosition = _drawer.AnchoredPosition with { X = _distance };
    }
}
