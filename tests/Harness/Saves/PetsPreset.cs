using Embermoor.Meta.Inventory;

namespace Harness.Saves;

/// <summary>Two pets at the hero's side.</summary>
internal sealed class PetsPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        game.Wear(age == SaveAge.Late ? "ember_drake_epic" : "tawny_owl_uncommon", EquipmentPlace.PetLeft);
        game.Wear(age == SaveAge.Late ? "will_o_wisp_epic" : "grave_cat_rare", EquipmentPlace.PetRight);
    }
}
