using Embermoor.Engine;

namespace Embermoor.UI.Kit.Lists;

/// <summary>Keeps one of the <see cref="Tab"/>s below it chosen, and only that one's
/// page shown. At first it is the first that isn't locked.</summary>
public sealed class TabBar : Component
{
    private Tab? _selected;

    /// <summary>Another tab was chosen, by the player or by <see cref="Select(int)"/>.</summary>
    public event Action<int>? Changed;

    /// <summary>Hidden and locked ones too, so that every tab keeps its number.</summary>
    public List<Tab> Tabs => Object.GetAllInChildren<Tab>(inactiveToo: true);

    public int SelectedIndex => _selected == null ? -1 : Tabs.IndexOf(_selected);

    public void Select(int index) => Select(Tabs[index]);

    /// <summary>Shows a tab as the chosen one without telling anybody, as when a long page has been scrolled to its section.</summary>
    public void Highlight(int index) => Show(Tabs[index]);

    internal void Select(Tab tab)
    {
        var isNew = tab != _selected;
        Show(tab);
        if (isNew)
            Changed?.Invoke(SelectedIndex);
    }

    /// <summary>After a tab has come, gone or been locked.</summary>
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
