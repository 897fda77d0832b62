using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop;

/// <param name="ShopTypes">The sections to show, in any order.</param>
public sealed record ShopWindowData(IReadOnlyList<ShopType> ShopTypes, ShopType ScrollToShop) : IWindowData
{
    public ShopWindowData(ShopType only) : this([only], ShopType.None) { }

    public string WindowName => "ShopWindow";
    public WindowType Type => WindowType.Shop;
}
