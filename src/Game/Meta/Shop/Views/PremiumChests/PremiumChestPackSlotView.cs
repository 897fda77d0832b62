using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>The card of one kind of premium chest, with a button for a single chest and one for several.</summary>
public sealed class PremiumChestPackSlotView : Component
{
    [Content] private string _id = "", _multipleBuyId = "";
    [Content(Required = true)] private Label _header = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private ListView _bestItems = null!;
    [Content(Required = true)] private Button _infoButton = null!;
    [Content(Required = true)] private PremiumChestPackButtonOpen _buttonOpenSingle = null!;
    [Content(Required = true)] private PremiumChestPackButtonOpen _buttonOpenMany = null!;

    /// <summary>The definition of the chest; null if the chest isn't on sale.</summary>
    public PremiumChestPackData? Chest => Find(_id);
    public bool IsUnlocked => Game.BattleManager.Progression.Level >= Chest?.RequiredLevel;

    private static GameCore Game => GameCore.Instance;

    public void UpdateView()
    {
        var chest = Chest!;
        _header.Text = Translations.Get(chest.Name);
        _description.Text = Translations.Get(chest.Description, chest.Count);
        _bestItems.Fill(
            chest.BestItemsIds.Select(Game.ItemsManager.InventoryItemsData.GetValueOrDefault).OfType<IInventoryItemData>(),
            (ItemSlot slot, IInventoryItemData item) => slot.Set(ItemEntry.Of(item) with { Rarity = Rarity.Common }));
        _buttonOpenSingle.Show(chest);
        _buttonOpenMany.Show(Find(_multipleBuyId));
    }

    protected override void OnCreated() => _infoButton.OnClick += () => GetInParents<PremiumChestPackController>()!.ShowChances();

    private static PremiumChestPackData? Find(string id) => Game.ShopManager.PremiumChestPackSystem.Packs.GetValueOrDefault(id);
}
