using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>One of the hero's places for equipment.</summary>
public sealed class EquipmentSlot : Component, IPointerEnter
{
    private const float Duration = 0.4f;

    /// <summary>The tile with the worn piece, which lies over the empty frame and moves in and out.</summary>
    [Content(Required = true)] private ItemSlot _tile = null!;
    [Content(Required = true)] private Group _movingPanel = null!;
    [Content(Required = true)] private SceneObject _selectLabel = null!;

    private Tween? _flight;

    public event Action<EquipmentSlot>? Clicked;
    public event Action<EquipmentSlot>? Pointed;

    public EquipmentPlace Target { get; set; }
    public EquipmentItemInfo? Info { get; private set; }

    /// <summary>Whether the slot is marked as a possible place for the piece that the player wants to equip.</summary>
    [Content(ByCodeOnly = true)]
    public bool IsOffered { get => _selectLabel.Active; set => _selectLabel.Active = value; }

    [Content(ByCodeOnly = true)]
    public bool Chosen { get => _tile.Chosen; set => _tile.Chosen = value; }

    public void Set(EquipmentItemInfo? item)
    {
        Info = item;
        if (item != null)
            _tile.Set(item);

        // A piece that was taken off stays in sight until its flight ends.
        _tile.Object.Active = item != null || _flight?.IsPlaying == true;
    }

    public void PlayAnimationEquip(Vector3 from) => Fly(from, Transform.Position, endAlpha: 1);
    public void PlayAnimationUnequip(Vector3 to) => Fly(Transform.Position, to, endAlpha: 0);

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => Pointed?.Invoke(this);

    protected override void OnCreated() => _tile.Clicked += _ => Clicked?.Invoke(this);
    protected override void OnDisabled() => _flight?.Complete();

    private void Fly(Vector3 from, Vector3 to, float endAlpha)
    {
        _flight?.Stop();
        _tile.Object.Active = true;
        (_tile.Transform.Position, _movingPanel.Alpha, _movingPanel.TakesPointer) = (from, 1 - endAlpha, false);
        _flight = new Sequence(this)
            .Append(_tile.Transform.MoveTo(to, Duration))
            .Join(_movingPanel.FadeTo(endAlpha, Duration))
            .OnEnd(Land);
    }

    private void Land()
    {
        (_tile.Rectangle.AnchoredPosition, _movingPanel.Alpha, _movingPanel.TakesPointer) = (Vector2.Zero, 1, true);
        _tile.Object.Active = Info != null;
    }
}
