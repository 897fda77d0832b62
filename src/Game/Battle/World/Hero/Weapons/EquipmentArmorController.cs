using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>The 3D model that one kind of armour adds to a part of the figure.</summary>
[Content]
public sealed class ArmorObject
{
    /// <summary>Name of the 3D model, as <c>BattleModel</c> or <c>LobbyModel</c> of the armour's definition gives it.</summary>
    public string Name { get; set; } = "";
    [Content(Required = true)] public Template Prefab { get; set; } = null!;

    /// <summary>Name of the figure's part to which the 3D model is attached.</summary>
    public string Part { get; set; } = "Body";

    /// <summary>Names of the parts that are hidden below it, on figures that have them.</summary>
    public List<string> HiddenParts { get; set; } = [];
}

/// <summary>A table with the look of each kind of armour.</summary>
public sealed class ArmorObjects : Asset
{
    public List<ArmorObject> Kinds { get; set; } = [];
}

/// <summary>Dresses a figure in the armour that the player has equipped. Without any it shows the figure's own clothes.</summary>
public sealed class EquipmentArmorController : Component
{
    [Content(Required = true)] private ArmorObjects _customObjects = null!;
    [Content] private bool _isLobby = false;

    private List<SceneObject> _hidden = [];
    private SceneObject? _worn;

    protected override void OnCreated() => Own(GameCore.Instance.EquipmentManager.Watch(EquipmentPlace.Armor, UpdateEquippedItem));
    protected override void OnEnabled() => UpdateEquippedItem();

    private void UpdateEquippedItem()
    {
        _worn?.Destroy();
        _hidden.ForEach(part => part.Active = true);
        var data = GameCore.Instance.EquipmentManager.GetEquipmentData(EquipmentPlace.Armor);
        var model = _isLobby ? data?.LobbyModel : data?.BattleModel;
        var armour = _customObjects.Kinds.Find(kind => kind.Name == model);
        _worn = armour != null && Object.Find(armour.Part) is { } part ? armour.Prefab.Spawn(part) : null;
        _hidden = armour?.HiddenParts.Select(Object.Find).OfType<SceneObject>().ToList() ?? [];
        _hidden.ForEach(part => part.Active = false);
    }
}
