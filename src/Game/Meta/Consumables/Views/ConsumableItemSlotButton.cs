using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Consumables.Views;

/// <summary>
/// A button with a potion in the potions window: one of the slots for battle (see <see cref="Placement"/>), or an entry in the list of the
/// other potions.
/// </summary>
public sealed class ConsumableItemSlotButton : Component
{
    [Content(Required = true)] private ItemSlot _slotView = null!;
    [Content] private PlaceLockView? _lockButton = null;
    [Content] private SceneObject? _selectHintGo = null;
    [Content] private Label? _nameLabel = null;
    /// <summary>The picture that is shown faintly while the slot is empty.</summary>
    [Content] private VectorImage? _placeholder = null;

    public event Action<ConsumablePlace>? Clicked;

    public ConsumablePlace Placement { get; set; }

    /// <summary>The id of the potion; null while the slot is empty.</summary>
    public string? UniqueID { get; private set; }

    public void SetItem(ConsumableItemInfo? info, ConsumableItemInfo? selected)
    {
        if (info != null)
            _slotView.Set(info);
        else
            _slotView.Clear(_placeholder);

        UniqueID = info?.State.UniqueID;
        _slotView.Chosen = info != null && info == selected;
        _nameLabel?.Text = _slotView.Entry?.Name ?? "";
    }

    public void SetPlaceState(bool isLocked, bool isPlacing)
    {
        _slotView.Object.Active = !isLocked;
        _selectHintGo?.Active = isPlacing && !isLocked;
        _lockButton?.Object.Active = isLocked;
        if (Placement == ConsumablePlace.BattlePassSlot)
            _lockButton?.ShowBattlePass();
        else if (Placement == ConsumablePlace.SubscriptionSlot)
            _lockButton?.ShowSubscription();
    }

    public void SetTutorialID(string id) => _slotView.SetTutorialId(id);

    protected override void OnCreated() => _slotView.Get<Button>()!.OnClick += () => Clicked?.Invoke(Placement);
}
