using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Fusion;

namespace Embermoor.Meta.Fusion.Windows;

/// <summary>The three places of a fusion and the preview of its result. The selection lives only in the places.</summary>
public sealed class FusionLayoutController : Component
{
    [Content(Required = true)] private Label _header = null!;
    [Content(Required = true)] private CommonInfoView _result = null!;

    /// <summary>Explains fusion until there is a result to show.</summary>
    [Content(Required = true)] private SceneObject _hint = null!;
    [Content(Required = true)] private Label _hintText = null!;
    [Content] private List<ItemSlot> _slots = [];

    /// <summary>A placed piece was clicked.</summary>
    public event Action<InventoryItemInfo>? ItemSelected;

    public List<EquipmentItemInfo> GetInfo() => [.. _slots.Select(slot => slot.Info).OfType<EquipmentItemInfo>()];

    /// <summary>Places a piece, or takes it out if it is placed already.</summary>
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
        _header.Text = Translations.Get(isComplete ? Keys.InfoThird : placed.Count == 0 ? Keys.InfoFirst : Keys.InfoSecond);
        foreach (var free in _slots.Where(slot => slot.Info == null))
            free.Clear(placed.FirstOrDefault()?.Data.GetIconItem());

        (_result.Object.Active, _hint.Active) = (isComplete, !isComplete);
        if (placed.Count == 0)
        {
            _hintText.Text = Translations.Get(Keys.Hint);
            return;
        }

        var (piece, result) = (ItemEntry.Of(placed[0].Data), ItemEntry.Of(GameCore.Instance.FusionManager.GetMergedItemData(placed[0])));
        _hintText.Text = Translations.Get(Keys.Match, piece.Name, piece.RarityName, result.RarityName);
        if (isComplete)
            _result.Display(result);
    }

    protected override void OnCreated()
    {
        foreach (var slot in _slots)
            slot.Clicked += item => ItemSelected?.Invoke(item);
    }
}
