using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>Shown instead of the inventory's items while the player chooses which worn piece a new one replaces.</summary>
public sealed class SelectionSlotLayoutsController : Component
{
    private const float Offset = -100, Duration = 0.4f;

    [Content(Required = true)] private Group _movingPanel = null!;
    [Content(Required = true)] private ItemSlot _equipmentView = null!;
    [Content(Required = true)] private Button _cancelButton = null!;

    private Tween? _rise;

    public event Action? Cancelled;

    /// <summary>Where a piece starts its flight to a slot, or ends it when it is taken off.</summary>
    public Vector3 Position => Transform.Position;

    /// <param name="item">Null hides the panel.</param>
    public void Set(EquipmentItemInfo? item)
    {
        _rise?.Stop();
        Object.Active = item != null;
        if (item == null)
            return;

        _equipmentView.Set(item);
        (_movingPanel.Rectangle.AnchoredPosition, _movingPanel.Alpha) = (new Vector2(0, Offset), 0);
        _rise = new Sequence(this).Append(_movingPanel.Rectangle.SlideTo(Vector2.Zero, Duration)).Join(_movingPanel.FadeTo(1, Duration));
    }

    protected override void OnCreated() => _cancelButton.OnClick += () => Cancelled?.Invoke();
}
