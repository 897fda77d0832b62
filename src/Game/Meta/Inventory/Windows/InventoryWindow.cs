using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Inventory.Windows;

public sealed record InventoryData : IWindowData
{
    public string WindowName => "InventoryWindow";
    public WindowType Type => WindowType.Inventory;
}

/// <summary>
/// The inventory: the hero, his equipment and the player's items. Heroes and tarot cards have pages of their own, with an <see
/// cref="InventoryLayout"/>.
/// </summary>
public sealed class InventoryWindow : FramedWindow<InventoryData>
{
    [Content(Required = true)] private SceneObject _sheet = null!;
    [Content(Required = true)] private DressedHeroView _hero = null!;
    [Content(Required = true)] private InventoryLayoutsController _inventoryLayoutsController = null!;
    [Content(Required = true)] private EquipmentLayoutController _equipmentLayoutController = null!;
    [Content(Required = true)] private CharacteristicController _characteristicController = null!;
    [Content(Required = true)] private HeroesButton _heroesButton = null!;

    private IDisposable? _changes;

    /// <summary>Hides the inventory's own content and its hero while one of its pages is open.</summary>
    public void SetCovered(InventoryLayout layout, bool isCovered)
    {
        _equipmentLayoutController.CancelChoice();
        _sheet.SetHidden(layout, isCovered);
        _hero.Object.SetHidden(layout, isCovered);
        WindowFrame.Invalidate();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Own(ConsumableChanges.Subscribe(WindowFrame.Invalidate));
        foreach (var layout in Object.GetAllInChildren<InventoryLayout>(inactiveToo: true))
            layout.Init(this);
    }

    protected override void OnEnabled() => _changes = InventoryChanges.Subscribe(WindowFrame.Invalidate);
    protected override void OnDisabled() => _changes?.Dispose();

    protected override void Refresh()
    {
        if (!_sheet.Active)
            return;

        _hero.ShowCurrent();
        _equipmentLayoutController.DisplaySlots();
        _inventoryLayoutsController.DisplayInventoryItems();
        _characteristicController.DisplayCharacteristics();
        _heroesButton.SetupNotification();
    }

    protected override void ProcessShow()
    {
        GameCore.Instance.EventManager.PushEvent(new Meta_InventoryCameraEvent(Active: true));
        _inventoryLayoutsController.ResetView();
        base.ProcessShow();
    }

    protected override void ProcessHide()
    {
        var core = GameCore.Instance;
        _equipmentLayoutController.CancelChoice();
        foreach (var item in core.InventoryManager.GetEquipment().Where(item => item.State.IsNew && item.Data.Kind != EquipmentType.Taro))
            core.InventoryManager.SetNew(item.State, false);

        core.EventManager.PushEvent(new Meta_InventoryCameraEvent(Active: false));
        base.ProcessHide();
    }

    protected override void OnBackKey()
    {
        if (_equipmentLayoutController.IsChoosing)
            _equipmentLayoutController.CancelChoice();
        else
            base.OnBackKey();
    }
}
