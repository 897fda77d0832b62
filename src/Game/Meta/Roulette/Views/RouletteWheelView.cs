using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Roulette.Views;

/// <summary>One slot of the gambler's wheel. Its frame has the colour of the rarity that it gives.</summary>
public sealed class RouletteWheelView : Component
{
    [Content] private bool _isUpgrade = false;
    [Content] private EquipmentType _equipmentType = EquipmentType.None;
    [Content(Required = true)] private InventoryItemViewColorSetter _colorSetter = null!;
    [Content(Required = true)] private Image _backgroundIcon = null!;
    [Content] private int _flickerCount = 3;
    [Content] private float _flickerDuration = 0.28f;

    public RouletteSlotData RouletteSlot => new(_isUpgrade, _equipmentType);

    public void UpdateView(Rarity rarity) => _colorSetter.Set(rarity);

    public Tween PlayBackgroundFlicker() =>
        _backgroundIcon.FadeTo(1, _flickerDuration / 2).From(0f).Loop(2 * _flickerCount, LoopKind.PingPong);
}
