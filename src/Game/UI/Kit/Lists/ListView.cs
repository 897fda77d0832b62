using Embermoor.Engine;

namespace Embermoor.UI.Kit.Lists;

public enum ListSelection
{
    None,

    /// <summary>A click selects an item. At first, none is selected.</summary>
    Optional,

    /// <summary>One item is always chosen: the first, until the player picks another.</summary>
    Required,
}

/// <summary>Shows one view for each item of a list, in a row, a column or a grid. Views are kept and used again.</summary>
public sealed class ListView : Component
{
    /// <summary>The parent of the views. By default the list's own object.</summary>
    [Content] private SceneObject? _content = null;

    /// <summary>Shown while there is no item.</summary>
    [Content] private SceneObject? _empty = null;

    private readonly List<SceneObject> _views = [];
    private Func<int, object?>? _itemAt;
    private Action<int>? _onClick;
    private object? _selected;

    public Template? Item { get; set; }
    public ListSelection Selection { get; set; }
    public int Count { get; private set; }

    /// <summary>The index of the selected item. -1 while none is selected.</summary>
    public int SelectedIndex { get; private set; } = -1;

    /// <summary>
    /// Shows other items. The selected item stays selected if it is still there; otherwise the selection keeps its index if one is
    /// required.
    /// </summary>
    /// <param name="show">Has to set everything that depends on the item, since the view may have shown another item before.</param>
    /// <param name="onClick">Called when a view's button is clicked. If an item is selected, also called for that item at once.</param>
    public void Fill<TView, TItem>(IEnumerable<TItem> items, Action<TView, TItem> show, Action<TItem>? onClick = null) where TView : class
    {
        var all = items.ToList();
        (Count, _itemAt, _onClick) = (all.Count, index => all[index], index => onClick?.Invoke(all[index]));
        while (_views.Count < Count)
            AddView();

        for (var i = 0; i < _views.Count; i++)
        {
            _views[i].Active = i < Count;
            if (i < Count)
                show(ViewAt<TView>(i), all[i]);
        }

        _empty?.Active = Count == 0;
        var index = SelectedIndex < 0 ? -1 : all.FindIndex(item => Equals(item, _selected));
        if (index < 0 && Selection == ListSelection.Required && Count > 0)
            index = Math.Clamp(SelectedIndex, 0, Count - 1);

        if (index >= 0)
            Select(index);
        else
            ClearSelection();
    }

    public TView ViewAt<TView>(int index) where TView : class =>
        _views[index] as TView ?? _views[index].GetInChildren<TView>(inactiveToo: true)
        ?? throw new InvalidOperationException($"The items of {this} have no {typeof(TView).Name}.");

    /// <summary>Selects an item as if the player had clicked it.</summary>
    public void Select(int index)
    {
        if (Selection != ListSelection.None)
            Mark(index);

        _onClick!(index);
    }

    public void ClearSelection() => Mark(-1);

    private void Mark(int index)
    {
        if (SelectedIndex >= 0)
            _views[SelectedIndex].Get<Button>()?.Chosen = false;

        (SelectedIndex, _selected) = (index, index >= 0 ? _itemAt!(index) : null);
        if (index >= 0)
            _views[index].Get<Button>()?.Chosen = true;
    }

    private void AddView()
    {
        var index = _views.Count;
        var view = (Item ?? throw new InvalidOperationException($"{this} has no template for its items.")).Spawn(_content ?? Object);
        view.Get<Button>()?.OnClick += () => Select(index);
        _views.Add(view);
    }
}
