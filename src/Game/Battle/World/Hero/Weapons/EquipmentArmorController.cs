using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>A part of the figure that one kind of armour shows.</summary>
[Content]
public sealed class ArmorObject
{
    /// <summary>The model's name in the armour's definition.</summary>
    public string Name { get; set; } = "";
    [Content(Required = true)] public SceneObject Part { get; set; } = null!;
}

/// <summary>Dresses a figure in the armour that the player has equipped.</summary>
public sealed class EquipmentArmorController : Component
{
    [Content] private bool _isLobby = false;
    [Content] private SceneObject? _defaultObject = null;
    [Content] private List<ArmorObject> _customObjects = [];

    private EquipmentManager _equipmentManager = null!;

    protected override void OnCreated()
    {
        _equipmentManager = GameCore.Instance.EquipmentManager;
        _equipmentManager.ItemEquipped += OnItemEquipped;
        _equipmentManager.ItemUnequipped += OnItemUnequipped;
    }

    protected override void OnEnabled() => UpdateEquippedItem();

    protected override void OnDestroyed()
    {
        _equipmentManager.ItemEquipped -= OnItemEquipped;
        _equipmentManager.ItemUnequipped -= OnItemUnequipped;
    }

    private void OnItemEquipped(EquipmentItemInfo item, EquipmentPlace place) => OnPlaceChanged(place);
    private void OnItemUnequipped(EquipmentState item, EquipmentPlace place) => OnPlaceChanged(place);

    private void OnPlaceChanged(EquipmentPlace place)
    {
        if (place == EquipmentPlace.Armor)
            UpdateEquippedItem();
    }

    private void UpdateEquippedItem()
    {
        var shown = GetObject(_equipmentManager.GetEquipmentData(EquipmentPlace.Armor));
        if (_defaultObject != null)
            _defaultObject.Active = _defaultObject == shown;

        foreach (var custom in _customObjects)
            custom.Part.Active = custom.Part == shown;
    }

    private SceneObject? GetObject(EquipmentData? data)
    {
        var model = _isLobby ? data?.LobbyModel : data?.BattleModel;
        return _customObjects.Find(custom => custom.Name == model)?.Part ?? _defaultObject;
    }
}
