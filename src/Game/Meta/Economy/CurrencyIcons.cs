using Embermoor.Engine;

namespace Embermoor.Meta.Economy;

public enum CurrencyViewPlacement { Default, SelectStatView, LinearQuest, SummonNpc }

/// <summary>The icons and pickups of each currency, in the order in which loot lists them.</summary>
public sealed class CurrencyIcons : Asset
{
    public List<CurrencyResources> CurrencyResources { get; set; } = [];

    public VectorImage Get(CurrencyType currencyType, CurrencyViewPlacement placement)
    {
        var own = Find(currencyType, placement);
        if (own != null)
            return own;

        var usual = Find(currencyType, CurrencyViewPlacement.Default)
            ?? throw new KeyNotFoundException($"Can't find Sprite for currency: {currencyType} to placement: {placement}");
        Debug.LogWarning($"Use default Sprite for currency: {currencyType}. Can't find sprite for placement: {placement}");
        return usual;
    }

    private VectorImage? Find(CurrencyType type, CurrencyViewPlacement placement) => CurrencyResources
        .Where(entry => entry.CurrencyType == type)
        .Select(entry => entry.SpriteByEnums.Find(sprite => sprite.Placement == placement)?.Sprite)
        .FirstOrDefault(sprite => sprite != null);
}

[Content]
public sealed class CurrencyResources
{
    public CurrencyType CurrencyType { get; set; }

    /// <summary>
    /// The currency's icons by placement. The icon for <see cref="CurrencyViewPlacement.Default"/> stands in for missing ones.
    /// </summary>
    public List<SpriteByEnum> SpriteByEnums { get; set; } = [];

    /// <summary>
    /// The name of the currency's icon within texts, such as "Crystal". If empty, the loot over an enemy's head doesn't mention this
    /// currency.
    /// </summary>
    public string TextSprite { get; set; } = "";

    /// <summary>
    /// The id of the pickup that is worth one unit, such as "crystal"; <see cref="BigPickup"/> is worth ten. If empty, this currency has no
    /// pickups.
    /// </summary>
    public string Pickup { get; set; } = "";
    public string BigPickup { get; set; } = "";
}

[Content]
public sealed class SpriteByEnum
{
    public CurrencyViewPlacement Placement { get; set; }
    public VectorImage? Sprite { get; set; }
}
