using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Shop.Views;

/// <summary>
/// A tab of the shop window, which leads to one or more sections. Hidden if none of them is shown; has a badge if one of them has.
/// </summary>
public sealed class ShopTabView : Component
{
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _label = null!;
    [Content(Required = true)] private Notification _badge = null!;

    private string _key = "";

    public IReadOnlyList<ShopSection> Sections { get; private set; } = [];
    public ShopSection? FirstShown => Sections.FirstOrDefault(section => section.Object.Active);

    public void Set(ShopCategory category, IReadOnlyList<ShopSection> sections) =>
        (Object.Name, _key, _icon.Picture, Sections) = ($"{category.ShopType}Tab", category.TabKey, category.TabIcon, sections);

    public void Refresh()
    {
        Object.Active = FirstShown != null;
        _label.Text = Translations.Get(_key);
        var lit = Sections.SelectMany(section => section.Object.GetAllInChildren<Notification>()).Where(badge => badge.IsActive).ToList();
        var isRed = lit.Exists(badge => badge.Color == NotificationIconColor.Red);
        _badge.SetViewColor(isRed ? NotificationIconColor.Red : NotificationIconColor.Green);
        _badge.SetActive(lit.Count > 0);
    }
}
