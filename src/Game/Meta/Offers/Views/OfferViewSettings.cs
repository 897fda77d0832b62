using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The look of each colour that an offer pack can name.</summary>
public sealed class OfferViewSettings : Asset
{
    [Content] private List<OfferViewSetting> _settings = [];

    public OfferViewSetting GetSettingBy(OfferViewColor color) => _settings.Find(setting => setting.Color == color) ?? new();
}

[Content]
public sealed class OfferViewSetting
{
    public OfferViewColor Color { get; set; }
    public string Piece { get; set; } = "Banner.Red";

    /// <summary>The colour of the glow behind the card, in the offer's own window.</summary>
    public Colour GlowColor { get; set; }
}
