using Embermoor.Engine;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>How each rarity looks in frames around items.</summary>
public sealed class InventoryItemViewSettings : Asset
{
    private static readonly InventoryItemViewSetting None = new();

    [Content] private List<InventoryItemViewSetting> _settings = [];

    /// <summary>The settings for this rarity. Without a row for it, frames and colours are transparent.</summary>
    public InventoryItemViewSetting GetByRarity(Rarity rarity) => _settings.Find(setting => setting.Rarity == rarity) ?? None;
}

[Content]
public sealed class InventoryItemViewSetting
{
    public Rarity Rarity { get; set; }

    /// <summary>The frame of an item's tile: the name of a piece of the interface kit, such as "Slot.Epic".</summary>
    public string? FrameSprite { get; set; }
    /// <summary>The frame of an item's card: the name of a piece of the interface kit, such as "Ware.Epic".</summary>
    public string? CardSprite { get; set; }
    public Colour TextColor { get; set; } = Colour.White;
    public Colour FrameColor { get; set; } = Colour.Clear;
    public Colour BackgroundColor { get; set; } = Colour.Clear;
    public Colour FadeColor { get; set; } = Colour.Clear;
}

/// <summary>Gives the frame, background and text of an item's view the colours of the item's rarity.</summary>
public sealed class InventoryItemViewColorSetter : Component
{
    [Content(Required = true)] private InventoryItemViewSettings _settings = null!;
    [Content] private Image? _frameIcon = null;
    [Content] private bool _isCard = false;
    [Content] private Image? _backgroundIcon = null;
    [Content] private Image? _fadeIcon = null;
    [Content] private Label? _text = null;

    public void Set(Rarity rarity)
    {
        var look = _settings.GetByRarity(rarity);
        _frameIcon?.Piece = _isCard ? look.CardSprite : look.FrameSprite;
        _frameIcon?.Colour = look.FrameColor;
        _backgroundIcon?.Colour = look.BackgroundColor;
        _fadeIcon?.Colour = look.FadeColor;
        _text?.Colour = look.TextColor;
    }
}
