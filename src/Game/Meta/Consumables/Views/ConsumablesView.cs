using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Consumables.Views;

/// <summary>
/// The content of the potions window: the slots for battle, the other potions and the details of the chosen one. The equip button lets the
/// player choose a slot; clicked again, it takes the first free slot.
/// </summary>
public sealed class ConsumablesView : Component
{
    [Content(Required = true)] private List<ConsumableItemSlotButton> _equippedSlots = [];
    [Content(Required = true)] private ListView _collected = null!;
    [Content(Required = true)] private ConsumableInfoView _consumableInfoView = null!;
    [Content(Required = true)] private SceneObject _itemSelectionConfirmationView = null!;
    [Content(Required = true)] private ItemSlot _selectedSlotView = null!;
    [Content(Required = true)] private Button _cancelButton = null!;

    /// <summary>Null after the last potion of its kind was drunk, lest the next click drink another kind.</summary>
    private ConsumableItemInfo? _selected;

    public bool IsPlacing { get; private set; }

    private static ConsumablesStateManager Potions => GameCore.Instance.ConsumablesStateManager;

    private ConsumablePlace FirstFreePlace => _equippedSlots.Select(slot => slot.Placement)
        .FirstOrDefault(static place => Potions.IsOpen(place) && Potions.GetItemAt(place) == null);

    public void Refresh()
    {
        // This first listing also sorts new potions in, so that the second one is in order.
        var equipped = Potions.GetEquippedItemInfosList();
        var collected = Potions.GetUnEquippedItemInfosList();
        if (_selected is { State.InUse: true } drunk)
            _selected = collected.Concat(equipped).FirstOrDefault(potion => potion.Data == drunk.Data);

        foreach (var slot in _equippedSlots)
        {
            slot.SetItem(Potions.GetItemAt(slot.Placement), _selected);
            slot.SetPlaceState(isLocked: !Potions.IsOpen(slot.Placement), IsPlacing);
        }

        _collected.Fill(collected.Index(), (ConsumableItemSlotButton button, (int Index, ConsumableItemInfo Item) row) =>
        {
            button.SetItem(row.Item, _selected);
            button.SetTutorialID($"ItemSlot_Consumable_{row.Index}");
        }, row => Select(row.Item));

        _collected.Object.Active = !IsPlacing;
        _itemSelectionConfirmationView.Active = IsPlacing;
        if (IsPlacing)
            _selectedSlotView.Set(_selected!.Data);

        _consumableInfoView.Set(_selected, IsPlacing, FirstFreePlace);
    }

    /// <summary>Selects the first potion, unless the one that was selected last is still there.</summary>
    public void Open()
    {
        var equipped = Potions.GetEquippedItemInfosList();
        if (_selected is not { State.InUse: false })
            _selected = Potions.GetUnEquippedItemInfosList().Concat(equipped).FirstOrDefault();
        CancelPlacing();
    }

    public void CancelPlacing() => SetPlacing(false);

    protected override void OnCreated()
    {
        foreach (var slot in _equippedSlots)
            slot.Clicked += OnPlaceClicked;

        _cancelButton.OnClick += CancelPlacing;
        _consumableInfoView.OnEquipClick += _ => OnEquipClicked();
        _consumableInfoView.OnUnEquipClick += info => Potions.UnEquip(info.State.Placement);
        _consumableInfoView.OnUseClick += info => Potions.Use(info.State.UniqueID);
    }

    private void OnEquipClicked()
    {
        if (IsPlacing)
            OnPlaceClicked(FirstFreePlace);
        else
            SetPlacing(true);
    }

    private void OnPlaceClicked(ConsumablePlace place)
    {
        if (IsPlacing)
        {
            Potions.Replace(place, _selected!);
            SetPlacing(false);
        }
        else if (Potions.GetItemAt(place) is { } info)
        {
            Select(info);
        }
    }

    private void Select(ConsumableItemInfo info)
    {
        _selected = info;
        Refresh();
    }

    private void SetPlacing(bool isPlacing)
    {
        IsPlacing = isPlacing;
        Refresh();
    }
}
