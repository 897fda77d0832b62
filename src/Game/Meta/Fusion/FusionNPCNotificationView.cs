using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Fusion;

/// <summary>The smith's marker: the player has three equal pieces that he can fuse, and wears at most one of them.</summary>
public sealed class FusionNPCNotificationView : NPCNotificationView
{
    private InventoryManager _inventory = null!;
    private EquipmentManager _equipment = null!;

    // CanMergeAny also counts tarot cards and quest items, and would keep the marker on for good.
    protected override bool HasSomething => GameCore.Instance.FusionManager.CanFuseAny();

    protected override void Subscribe()
    {
        (_inventory, _equipment) = (GameCore.Instance.InventoryManager, GameCore.Instance.EquipmentManager);
        _inventory.OnInventoryItemAdded += OnItemChanged;
        _inventory.OnInventoryItemRemoved += OnItemChanged;
        _inventory.OnItemsAdd += CheckNotificationState;
        _equipment.ItemChanged += CheckNotificationState;
    }

    protected override void Unsubscribe()
    {
        _inventory.OnInventoryItemAdded -= OnItemChanged;
        _inventory.OnInventoryItemRemoved -= OnItemChanged;
        _inventory.OnItemsAdd -= CheckNotificationState;
        _equipment.ItemChanged -= CheckNotificationState;
    }

    private void OnItemChanged(IInventoryItemData item)
    {
        if (item.LootKind == LootType.Equipment)
            CheckNotificationState();
    }
}
