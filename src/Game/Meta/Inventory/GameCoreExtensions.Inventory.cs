using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public DeconstructManager DeconstructManager => core.GetManager<DeconstructManager>();
        public EquipmentManager EquipmentManager => core.GetManager<EquipmentManager>();
        public InventoryManager InventoryManager => core.GetManager<InventoryManager>();
        public ItemsManager ItemsManager => core.GetManager<ItemsManager>();
        public LootSystem LootSystem => core.GetManager<LootSystem>();
    }
}
