using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.Meta.Shop;
using Embermoor.UI.Kit.Lists;

namespace Gallery;

/// <summary>The item widgets with real items: all rarities, all kinds, all marks. A click fills the details.</summary>
internal sealed class ItemsSample : Component
{
    [Content] private ListView _owned = null!, _states = null!;
    [Content] private LootPanel _rewards = null!;
    [Content] private CommonInfoView _head = null!;
    [Content] private EquipmentStatsView _stats = null!;
    [Content] private CostRowView _cost = null!;
    [Content] private EquipmentInfoButtons _buttons = null!;

    private static GameCore Game => GameCore.Instance;
    private static IReadOnlyDictionary<string, IInventoryItemData> Items => Game.ItemsManager.InventoryItemsData;

    protected override void OnStarted()
    {
        Game.CurrencyManager.AddCurrencyAmount(CurrencyType.Soft, 48_250, new CurrencyChanged("gallery"));
        Game.InventoryManager.AddMaterials("scroll_weapon", 3);
        Own(Game.PauseManager.Hold());
        Fill();
    }

    private void Fill()
    {
        var pieces = Items.Values.OfType<EquipmentData>().Where(item => item.Name is "tesla_gun" or "crimson_cape")
            .Select(item => new EquipmentItemInfo(item, new EquipmentState { ID = item.ID, Level = 1 + 4 * (int)item.Rarity }));
        _owned.Fill(pieces, (ItemSlot slot, EquipmentItemInfo piece) => slot.Set(piece), ShowDetails);

        Action<ItemSlot>[] states =
        [
            slot => slot.Clear(), slot => slot.Clear(Items["tawny_owl_common"].GetIconItem()), slot => slot.IsNew = true,
            slot => slot.IsLocked = true, slot => slot.IsTaken = true, slot => slot.Set(Game.InventoryManager.GetMaterials()[0]),
        ];
        _states.Fill(states, (ItemSlot slot, Action<ItemSlot> apply) =>
        {
            slot.Set(ItemEntry.Of(CurrencyType.Hard, 120));
            apply(slot);
        });

        _rewards.Show(
        [
            .. RewardItems.CurrencyIds.Values.Select(type => ItemEntry.Of(type, type == CurrencyType.Soft ? 48_250 : 75)),
            ItemEntry.Experience(50), ItemEntry.Energy(5), ItemEntry.FreeResurrection(1),
            .. Enum.GetValues<ChestKeyType>().Skip(1).Select(key => ItemEntry.Of(key, 1)),
            .. Game.HeroesSkinsManager.GetSkinsId().Select(ItemEntry.Skin),
            .. Game.ItemsManager.RandomItemsData.Values.Select(set => ItemEntry.Of(set, 1).WithRange(new(2, 8))),
            .. Items.Values.Where(item => item is not EquipmentData).Select(item => ItemEntry.Of(item, item.IsStackable ? 12 : 1)),
        ]);
    }

    private void ShowDetails(EquipmentItemInfo piece)
    {
        _head.Display(piece);
        _stats.SetSpare(piece.Data, piece.State.Level);
        _cost.Set(ItemEntry.Of(Items["scroll_weapon"], piece.State.Level), owned: 3);
        _buttons.SetEquipButton(true, "Equip");
        _buttons.SetUpgradeButton(true, 5470);
    }
}
