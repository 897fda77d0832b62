using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Fusion;

namespace Embermoor.Meta.Fusion.Windows;

/// <summary>The three slots for the pieces to fuse, and the preview of the result.</summary>
public sealed class FusionLayoutController : Component
{
    [Content(Required = true)] private Label _header = null!;
    [Content(Required = true)] private CommonInfoView _result = null!;
    [Content(Required = true)] private EquipmentStatsView _gain = null!;

    /// <summary>The text that explains fusion, shown while there is no result to preview.</summary>
    [Content(Required = true)] private SceneObject _hint = null!;
    [Content(Required = true)] private Label _hintText = null!;
    [Content] private List<ItemSlot> _slots = [];

    /// <summary>Raised when the player clicks on a piece in one of the slots.</summary>
    public event Action<InventoryItemInfo>? ItemSelected;

    public List<EquipmentItemInfo> GetInfo() => [.. _slots.Select(slot => slot.Info).OfType<EquipmentItemInfo>()];

    /// <summary>Puts a piece into a free slot, or takes it out if it is in a slot already.</summary>
    /// <returns>False if the piece is unlike those in the slots, or if no slot is free.</returns>
    public bool AddEquipment(EquipmentItemInfo item)
    {
        if (GetInfo() is [var first, ..] && first.Data.ID != item.Data.ID)
            return false;

        if (_slots.Find(slot => slot.Info?.State == item.State) is { } own)
            own.Clear();
        else if (_slots.Find(slot => slot.Info == null) is { } free)
            free.Set(item);
        else
            return false;

        return true;
    }

    public void ClearSlots() => _slots.ForEach(slot => slot.Clear());

    public void DisplayResult()
    {
        var placed = GetInfo();
        var isComplete = FusionManager.CanMerge(placed);
        _header.Text = Translations.Get(
            !isComplete ? placed.Count == 0 ? Keys.InfoFirst : Keys.InfoSecond
            : placed.Count(piece => piece.State.IsEquiped) > 1 ? Keys.LosesPlace
            : Keys.InfoThird);
        foreach (var free in _slots.Where(slot => slot.Info == null))
            free.Clear(placed.FirstOrDefault()?.Data.GetIconItem());

        (_result.Object.Active, _gain.Object.Active, _hint.Active) = (isComplete, isComplete, !isComplete);
        if (placed.Count == 0)
        {
            _hintText.Text = Translations.Get(Keys.Hint);
            return;
        }

        var fused = GameCore.Instance.FusionManager.GetMergedItemData(placed[0]);
        var (piece, result) = (ItemEntry.Of(placed[0].Data), ItemEntry.Of(fused));
        _hintText.Text = Translations.Get(Keys.Match, piece.Name, piece.RarityName, result.RarityName);
        if (!isComplete)
            return;

        _result.Display(result);
        _gain.SetFused(placed, (EquipmentData)fused);
    }

    protected override void OnCreated()
    {
        foreach (var slot in _slots)
            slot.Clicked += item => ItemSelected?.Invoke(item);
    }
}
