using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>Lets a click on an <see cref="ItemSlot"/> open the details of its item.</summary>
public sealed class ItemInfoButton : Component
{
    [Content(Required = true)] private Button _button = null!;
    /// <summary>The small "i" that is shown if the item has details to open.</summary>
    [Content(Required = true)] private SceneObject _mark = null!;

    private IInventoryItemData? _item;

    public void SetEntry(ItemEntry? entry)
    {
        _item = entry?.Item;
        (_mark.Active, _button.Silent) = (_item != null, _item == null);
    }

    protected override void OnCreated() => _button.OnClick += ShowDetails;

    private void ShowDetails()
    {
        if (_item != null)
            GameCore.Instance.EventManager.PushEvent(new ShopEquipmentInfoViewEvent(_item));
    }
}
