using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>The chances of the five premium chests, by rarity.</summary>
public sealed class PremiumChestInfoView : ShopInfoViewBase
{
    /// <summary>A panel for each chest, in the order of the parameters of <see cref="PremiumChestInfoViewEvent"/>.</summary>
    [Content] private List<BoxPercentCollection> _collections = [];

    private PremiumChestPackData?[] _chests = [];

    public void Show(PremiumChestInfoViewEvent e)
    {
        _chests = [e.ChestData, e.PyramidData, e.ResistData, e.NobleData, e.ConsumablesData];
        ShowRequest();
    }

    protected override void Refresh()
    {
        foreach (var (collection, chest) in _collections.Zip(_chests))
        {
            collection.Object.Active = chest != null;
            if (chest != null)
                collection.Show(chest);
        }
    }
}

/// <summary>Shows what one premium chest gives, and its chance for each rarity.</summary>
public sealed class BoxPercentCollection : Component
{
    [Content(Required = true)] private Label _header = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private ListView _rows = null!;

    public void Show(PremiumChestPackData chest)
    {
        (Rarity Rarity, float Percent)[] chances =
        [
            (Rarity.Uncommon, chest.UncommonPercent), (Rarity.Rare, chest.RarePercent), (Rarity.Epic, chest.EpicPercent),
            (Rarity.EnchantedEpic, chest.EnchantedEpicPercent), (Rarity.Legendary, chest.LegendaryPercent),
        ];
        _header.Text = Translations.Get(chest.Name);
        _description.Text = Translations.Get(chest.Description, chest.Count);
        _rows.Fill(chances.Where(chance => chance.Percent > 0), (BoxPercentRow row, (Rarity, float) chance) => row.Show(chance));
    }
}

public sealed class BoxPercentRow : Component
{
    [Content(Required = true)] private InventoryItemViewColorSetter _colors = null!;
    [Content(Required = true)] private Label _rarity = null!;
    [Content(Required = true)] private Label _percent = null!;

    public void Show((Rarity Rarity, float Percent) chance)
    {
        _colors.Set(chance.Rarity);
        _rarity.Text = Translations.Get(LocalizationKeys.Meta.Inventory.RarityKey(chance.Rarity));
        _percent.Text = $"{chance.Percent}%";
    }
}
