using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>The details of an item that the player needn't own. Equipment is shown at level 1.</summary>
public class ShopEquipmentInfoView : FramedPopUp
{
    [Content(Required = true)] private Rectangle _panel = null!;
    [Content(Required = true)] private CommonInfoView _head = null!;
    [Content(Required = true)] private EquipmentStatsView _stats = null!;
    [Content(Required = true)] private SceneObject _divider = null!;
    [Content] private float _heightWithoutStats = 500;

    private IInventoryItemData _item = null!;

    /// <summary>Shows an item. Does nothing if the pop-up is already open.</summary>
    public void SetupAndShow(IInventoryItemData item)
    {
        if (IsRequested)
            return;

        _item = item;
        ShowRequest();
    }

    protected override void Refresh()
    {
        _stats.Object.Active = _divider.Active = _item is EquipmentData;
        if (_item is EquipmentData equipment)
        {
            var piece = GameCore.Instance.InventoryManager.CreateEquipmentItemInfo(equipment.ID);
            _head.Display(piece);
            _stats.SetSpare(equipment, piece.State.Level);
            Layout.Rebuild(_stats.Rectangle);
        }
        else
        {
            _head.Display(ItemEntry.Of(_item));
        }

        _panel.Size = _panel.Size with { Y = _heightWithoutStats + (_stats.Object.Active ? _stats.Rectangle.Height : 0) };
    }
}
