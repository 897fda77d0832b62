using Embermoor.Core.Loading;
using Embermoor.Engine;

namespace Embermoor.Meta.Shop.Views;

/// <summary>Puts a section into the shop window. Its template has a <see cref="ShopSection"/> on the root.</summary>
public sealed class ShopCategory : FeatureObject
{
    public ShopType ShopType { get; set; }

    /// <summary>The text key of the section's tab, such as "Shop_passes". Sections with the same key share one tab.</summary>
    [Content(Required = true)] public string TabKey { get; set; } = "";

    [Content(Required = true)] public VectorImage TabIcon { get; set; } = null!;

    /// <summary>Whether the section always takes a whole row of the page, not half of one.</summary>
    public bool Wide { get; set; }

    /// <summary>Whether a wide section takes two rows.</summary>
    public bool Tall { get; set; }

    /// <summary>Whether the section takes a whole row if half a row would stay empty otherwise.</summary>
    public bool Stretches { get; set; }
}
