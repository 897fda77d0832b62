using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>Opens the pop-up with an item's details when a <see cref="ShopEquipmentInfoViewEvent"/> asks for it.</summary>
public sealed class EquipmentInfoWindowFactory : Component
{
    [Content(Required = true)] private ShopEquipmentInfoView _template = null!;

    private ShopEquipmentInfoView? _view;

    public void ShowEquipmentInfoView(IInventoryItemData item)
    {
        if (_view == null)
        {
            _view = _template.Spawn(Object);
            _view.Hidden += DestroyView;
        }

        _view.SetupAndShow(item);
    }

    public void DestroyView()
    {
        _view?.Object.Destroy();
        _view = null;
    }

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<ShopEquipmentInfoViewEvent>(OnRequested);

    private void OnRequested(ShopEquipmentInfoViewEvent e) => ShowEquipmentInfoView(e.InventoryData);
}
