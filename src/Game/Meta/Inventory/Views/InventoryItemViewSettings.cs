using Embermoor.Engine;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>How each rarity looks in frames around items.</summary>
public sealed class InventoryItemViewSettings : Asset
{
    private static readonly InventoryItemViewSetting None = new();

    [Content] private List<InventoryItemViewSetting> _settings = [];

    /// <summary>The first row for it; without one nothing can be seen.</summary>
    public InventoryItemViewSetting GetByRarity(Rarity rarity) => _settings.Find(setting => setting.Rarity == rarity) ?? None;
}

[Content]
public sealed class InventoryItemViewSetting
{
    public Rarity Rarity { get; set; }

    /// <summary>A piece of the interface kit.</summary>
    public string? FrameSprite { get; set; }
    public Colour FrameColor { get; set; } = Colour.Clear;
    public Colour BackgroundColor { get; set; } = Colour.Clear;
    public Colour FadeColor { get; set; } = Colour.Clear;
}

/// <summary>Gives a view of an item the look of a rarity.</summary>
public sealed class InventoryItemViewColorSetter : Component
{
    [Content(Required = true)] private InventoryItemViewSettings _settings = null!;
    [Content(Required = true)] private Image _frameIcon = null!;
    [Content] private Image? _backgroundIcon = null;
    [Content] private Image? _fadeIcon = null;

    public void Set(Rarity rarity)
    {
        var look = _settings.GetByRarity(rarity);
        (_frameIcon.Piece, _frameIcon.Colour) = (look.FrameSprite, look.FrameColor);
        if (_backgroundIcon != null)
            _backgroundIcon.Colour = look.BackgroundColor;
        if (_fadeIcon != null)
            _fadeIcon.Colour = look.FadeColor;
    }
}
