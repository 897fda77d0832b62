using System.Numerics;
using Embermoor.Core.Loading;
using Embermoor.Engine;
using Embermoor.Meta.Shop.Badges;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Shop.Views;

/// <summary>The content of the shop window: all sections on one scrolling page, and the tabs that lead to them.</summary>
public sealed class ShopView : Component
{
    /// <summary>How long a clicked tab stays selected while the page scrolls past other sections.</summary>
    private const double GlideSeconds = 1;

    [Content(Required = true)] private ScrollView _scrollView = null!;
    [Content(Required = true)] private TabBar _rail = null!;
    [Content(Required = true)] private ShopTabView _tab = null!;
    [Content(Required = true)] private ShopNotificationsHandler _badges = null!;

    private readonly List<(ShopCategory Category, ShopSection Section)> _sections = [];
    private readonly List<ShopTabView> _tabs = [];
    private long _glideEnd;

    private Rectangle Page => _scrollView.Content!;

    public void Show(IReadOnlyList<ShopType> types)
    {
        foreach (var (category, section) in _sections)
            section.Object.Active = types.Contains(category.ShopType) && section.IsAvailable;

        var shown = _sections.FindAll(entry => entry.Section.Object.Active);
        shown.ForEach(entry => entry.Section.Refresh());
        Page.Size = new Vector2(0, ShopPageLayout.Arrange(shown));
        _tabs.ForEach(tab => tab.Refresh());
        _badges.Watch(Page.Object);
    }

    public void ScrollToTop()
    {
        _scrollView.Position = Vector2.UnitY;
        if (_tabs.FindIndex(tab => tab.Object.Active) is >= 0 and var first)
            _rail.Highlight(first);
    }

    /// <summary>Scrolls the page to a section and selects the section's tab. Does nothing if the section isn't shown.</summary>
    public void ScrollToShop(ShopType type)
    {
        if (_sections.Find(entry => entry.Category.ShopType == type).Section is not { Object.Active: true } section)
            return;

        _rail.Highlight(_tabs.FindIndex(tab => tab.Sections.Contains(section)));
        GlideTo(section);
    }

    protected override void OnCreated()
    {
        foreach (var category in FeatureObject.All<ShopCategory>())
            _sections.Add((category, category.Template.Spawn(Page.Object).Get<ShopSection>()!));

        foreach (var group in _sections.GroupBy(entry => entry.Category.TabKey))
        {
            _tabs.Add(_tab.Spawn(_rail.Object));
            _tabs[^1].Set(group.First().Category, [.. group.Select(entry => entry.Section)]);
        }

        _rail.Changed += index => GlideTo(_tabs[index].FirstShown);
        _scrollView.OnScrolled += _ => FollowWithTabs();
        _badges.Changed += () => _tabs.ForEach(tab => tab.Refresh());
    }

    private void GlideTo(ShopSection? section)
    {
        if (section == null)
            return;

        _glideEnd = Clock.Real.Frames + Clock.FramesFor(GlideSeconds);
        _scrollView.ScrollTo(section.Rectangle);
        // The player may have turned the wheel meanwhile.
        After(GlideSeconds, FollowWithTabs);
    }

    private void FollowWithTabs()
    {
        if (Clock.Real.Frames < _glideEnd || (_rail.SelectedIndex >= 0 && IsInView(_tabs[_rail.SelectedIndex])))
            return;

        if (_tabs.FindIndex(IsInView) is >= 0 and var first)
            _rail.Highlight(first);
    }

    private bool IsInView(ShopTabView tab)
    {
        if (tab.FirstShown?.Rectangle is not { } section)
            return false;

        var view = _scrollView.Rectangle;
        var middle = view.PointFrom(section, section.LowerLeft + section.ShownSize / 2) - view.LowerLeft;
        return middle.Y >= 0 && middle.Y <= view.Height;
    }
}
