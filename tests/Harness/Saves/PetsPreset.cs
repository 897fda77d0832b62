using Embermoor.Meta.Inventory;

namespace Harness.Saves;

/// <summary>A second pet at the hero's side.</summary>
internal sealed class PetsPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age) =>
        game.Wear(age == SaveAge.Late ? "ember_drake_epic" : "grave_cat_rare", EquipmentPlace.PetRight);
}
