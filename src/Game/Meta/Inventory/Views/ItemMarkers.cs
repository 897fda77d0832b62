using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>A mark on a piece of equipment. It hops now and then for as long as it is shown.</summary>
public abstract class ItemMarker : Component
{
    private const float Duration = 0.5f, ScaleEndValue = 0.8f, DelayBetweenSteps = 2, Height = 10;

    private Vector2 _restPosition;
    private Tween? _hop;

    /// <returns>Whether it is shown. Without an item it never is.</returns>
    public bool UpdateNotification(EquipmentItemInfo? item) => Object.Active = item != null && AppliesTo(item);

    protected abstract bool AppliesTo(EquipmentItemInfo item);

    protected override void OnEnabled()
    {
        _restPosition = Rectangle.AnchoredPosition;
        _hop = new Sequence(this)
            .Append(Rectangle.SlideTo(_restPosition + new Vector2(0, Height), Duration)).Join(Transform.ScaleXTo(ScaleEndValue, Duration))
            .Append(Rectangle.SlideTo(_restPosition, Duration)).Join(Transform.ScaleXTo(1, Duration))
            .AppendPause(DelayBetweenSteps)
            .Loop();
    }

    protected override void OnDisabled()
    {
        _hop?.Stop();
        (Rectangle.AnchoredPosition, Transform.LocalScale) = (_restPosition, Vector3.One);
    }
}

/// <summary>Marks equipment for which the hero has a free slot.</summary>
public sealed class EquipNotification : ItemMarker
{
    protected override bool AppliesTo(EquipmentItemInfo item) =>
        !item.State.IsEquiped && GameCore.Instance.EquipmentManager.CanEquipment(item.Data.Kind, out _);
}

/// <summary>Marks equipment whose next level the player can pay for.</summary>
public sealed class UpgradeNotification : ItemMarker
{
    protected override bool AppliesTo(EquipmentItemInfo item) => GameCore.Instance.EquipmentManager.ConditionAll(item);
}
