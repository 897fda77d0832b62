using Embermoor.Engine;

namespace Embermoor.UI.Kit.Lists;

/// <summary>
/// Keeps exactly one of the <see cref="Tab"/>s among its children selected, and shows only that tab's page. At first that is the first tab
/// that isn't locked.
/// </summary>
public sealed class TabBar : Component
{
    private Tab? _selected;

    /// <summary>Raised with the index of the new tab when the player or <see cref="Select(int)"/> has selected one.</summary>
    public event Action<int>? Changed;

    /// <summary>All tabs, including hidden and locked ones, so that the index of a tab never changes.</summary>
    public List<Tab> Tabs => Object.GetAllInChildren<Tab>(inactiveToo: true);

    public int SelectedIndex => _selected == null ? -1 : Tabs.IndexOf(_selected);

    public void Select(int index) => Select(Tabs[index]);

    /// <summary>
    /// Selects a tab without raising <see cref="Changed"/>, for example when a long page was scrolled to the tab's section.
    /// </summary>
    public void Highlight(int index) => Show(Tabs[index]);

    internal void Select(Tab tab)
    {
        var isNew = tab != _selected;
        Show(tab);
        if (isNew)
            Changed?.Invoke(SelectedIndex);
    }

    /// <summary>Selects the first available tab if the selected one was hidden or locked.</summary>
    internal void KeepOneSelected()
    {
        if (_selected is not { IsAvailable: true } && Tabs.Find(tab => tab.IsAvailable) is { } first)
            Select(first);
    }

    private void Show(Tab chosen)
    {
        _selected = chosen;
        foreach (var tab in Tabs.Where(tab => tab != chosen))
            tab.Show(false, keptPage: chosen.Page);
        chosen.Show(true);
    }
}
