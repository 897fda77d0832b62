using Embermoor.Core.Startup;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.Inventory;

/// <summary>Gives a new player the first hero's starting equipment, and puts it on.</summary>
[SetupOrder(9900)]
public sealed class DefaultInventoryManager(
    IStateProvider state, ILog log, EventManager eventManager, HeroesManager heroes, InventoryManager inventory, EquipmentManager equipment)
    : StateManager<DefaultInventoryState>(state, log, eventManager)
{
    protected override void CreateNewState()
    {
        _state = new DefaultInventoryState();
        MarkStateChanged();
    }

    protected override void OnStateLoaded()
    {
        if (_state.DefaultItemsIssues)
            return;

        foreach (var (id, level) in heroes.GetCurrentHeroData().Equipments)
        {
            if (inventory.AddItem(new InventoryItem(id, level), invokeSave: true) is not EquipmentState piece)
                continue;

            var info = inventory.CreateEquipmentItemInfo(piece);
            if (equipment.CanEquipment(info.Data.Kind, out var place))
                equipment.Equip(info, place);
        }

        _state.DefaultItemsIssues = true;
        Save();
    }
}

public sealed class DefaultInventoryState : TrackingState
{
    /// <summary>Whether the player has already got the starting equipment.</summary>
    public bool DefaultItemsIssues { get; set; }
}
