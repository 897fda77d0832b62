using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Windows;

namespace Embermoor.Meta.Fusion.Windows;

/// <summary>Controls the fusion window: the list of candidates, the three slots, the result and the button that fuses.</summary>
public sealed class FusionController : Component
{
    [Content(Required = true)] private Button _mergeButton = null!;
    [Content(Required = true)] private FusionLayoutController _layoutController = null!;
    [Content(Required = true)] private SlotContent _slotContent = null!;
    [Content(Required = true)] private ScrollView _scrollView = null!;
    [Content(Required = true)] private SceneObject _empty = null!;
    [Content(Required = true)] private FusionSuccessView _successView = null!;

    private List<EquipmentItemInfo> _placed = [];

    /// <summary>Clears the slots and lists the candidates again.</summary>
    public void Show()
    {
        _layoutController.ClearSlots();
        DisplayEquipment();
        _scrollView.Position = Vector2.UnitY;
    }

    public void DisplayEquipment()
    {
        _slotContent.DisplayItems(GameCore.Instance.FusionManager.GetEquipmentForFuse());
        _empty.Active = _slotContent.Items.Count == 0;
        DisplayEquipmentState();
    }

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<Meta_InventoryFusionEvent>(OnFusionRequested);
        _mergeButton.OnClick += Merge;
        _slotContent.TileShown += tile => tile.Get<ItemFusionSlot>()!.DisplayState(_placed);
        _slotContent.ItemSelected += Toggle;
        _layoutController.ItemSelected += Toggle;
    }

    private void OnFusionRequested(Meta_InventoryFusionEvent e) => Show();

    private void DisplayEquipmentState()
    {
        _placed = _layoutController.GetInfo();
        _layoutController.DisplayResult();
        _slotContent.RefreshTiles();
        _mergeButton.Interactable = FusionManager.CanMerge(_placed);
    }

    private void Toggle(InventoryItemInfo item)
    {
        if (_layoutController.AddEquipment((EquipmentItemInfo)item))
            DisplayEquipmentState();
    }

    private void Merge()
    {
        if (!FusionManager.CanMerge(_placed))
            return;

        _successView.Show(GameCore.Instance.FusionManager.Merge(_placed), _placed[0].Data);
        Show();
    }
}
