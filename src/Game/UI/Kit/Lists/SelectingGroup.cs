using Embermoor.Engine;
using R3;

namespace Embermoor.UI.Kit.Lists;

/// <summary>
/// A rating with stars or similar elements. Before the first choice, all elements up to the pointer light up. Another click changes the
/// rating.
/// </summary>
public sealed class SelectingGroup : Component
{
    [Content(Required = true)] private List<SelectableElement> _elements = [];

    private readonly Subject<(SelectableElement Element, int Index)> _selected = new();

    public Observable<(SelectableElement Element, int Index)> Selected => _selected;
    public int SelectedIndex { get; private set; } = -1;

    /// <summary>
    /// Lights up an element and all before it, and switches off those after it. With <paramref name="hover"/> false, all are switched off.
    /// </summary>
    public void AllHover(SelectableElement element, bool hover)
    {
        var last = _elements.IndexOf(element);
        for (var i = 0; i < _elements.Count; i++)
            _elements[i].Hover(hover && i <= last);
    }

    protected override void OnStarted()
    {
        Own(_selected);
        foreach (var element in _elements)
        {
            Own(element.Hovered.Where(_ => SelectedIndex < 0).Subscribe(e => AllHover(e.Element, e.IsHovered)));
            Own(element.Selected.Subscribe(OnSelected));
        }
    }

    private void OnSelected(SelectableElement element)
    {
        AllHover(element, true);
        SelectedIndex = _elements.IndexOf(element);
        _selected.OnNext((element, SelectedIndex));
    }
}

/// <summary>
/// An element of a <see cref="SelectingGroup"/>. Reports hovering and clicks to the group, which decides whether the element is lit.
/// </summary>
public abstract class SelectableElement : Component, IPointerEnter, IPointerExit, IPointerDown
{
    private readonly Subject<(SelectableElement Element, bool IsHovered)> _hovered = new();
    private readonly Subject<SelectableElement> _selected = new();

    public Observable<(SelectableElement Element, bool IsHovered)> Hovered => _hovered;
    public Observable<SelectableElement> Selected => _selected;

    public abstract void Hover(bool isHover);

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => _hovered.OnNext((this, true));
    void IPointerExit.OnPointerExit(PointerEvent pointer) => _hovered.OnNext((this, false));

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (pointer.Button == 0)
            _selected.OnNext(this);
    }
}

public sealed class RateUsStarSelector : SelectableElement
{
    [Content(Required = true)] private SceneObject _litStar = null!;

    public override void Hover(bool isHover) => _litStar.Active = isHover;

    protected override void OnStarted() => Hover(false);
}

/// <summary>Shows another picture while it is lit.</summary>
public sealed class SelectElement : SelectableElement
{
    [Content(Required = true)] private Image _graphics = null!;
    [Content(Required = true)] private VectorImage _litPicture = null!;

    private VectorImage? _default;

    public override void Hover(bool isHover) => _graphics.Picture = isHover ? _litPicture : _default;

    protected override void OnCreated() => _default = _graphics.Picture;
}
