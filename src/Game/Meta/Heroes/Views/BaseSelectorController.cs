using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>Cards of heroes or skins, exactly one of which is selected.</summary>
public abstract class BaseSelectorController : Component
{
    [Content(Required = true)] private ListView _list = null!;

    private IReadOnlyList<string> _items = [];

    /// <summary>Raised when another item is selected, and once by <see cref="Set"/>.</summary>
    public event Action<string>? OnSelect;

    [Content(ByCodeOnly = true)]
    public string SelectedItem { get; private set; } = "";

    public void Set(IReadOnlyList<string> items, string selectedItem)
    {
        (_items, SelectedItem) = (items, "");
        OnViewClicked(selectedItem);
    }

    public void Refresh() => _list.Fill(_items, (HeroCardView view, string id) =>
    {
        SetView(view, id);
        view.SetSelected(id == SelectedItem);
    }, OnViewClicked);

    protected abstract void SetView(HeroCardView view, string id);

    /// <summary>Marks the item as seen by the player, so that it no longer counts as new.</summary>
    protected abstract void Discover(string id);

    private void OnViewClicked(string id)
    {
        var isAnother = id != SelectedItem;
        SelectedItem = id;
        Discover(id);
        Refresh();
        if (isAnother)
            OnSelect?.Invoke(id);
    }
}
