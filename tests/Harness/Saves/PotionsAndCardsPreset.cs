using Embermoor.Meta.Consumables;
using Embermoor.Meta.Inventory;

namespace Harness.Saves;

/// <summary>Potions in the pouch, on the belt and at work; both skills; and cards of which some can rise.</summary>
internal sealed class PotionsAndCardsPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        var potions = game.ConsumablesStateManager;
        foreach (var potion in potions.ConsumablesData)
            potions.Add(potion.ID);

        potions.Use(Add("potion_rage").State.UniqueID);
        potions.Use(Add("potion_wisdom").State.UniqueID);
        potions.Replace(ConsumablePlace.DefaultSlot1, Add("potion_vigour"));
        potions.Replace(ConsumablePlace.DefaultSlot2, Add("potion_fire"));

        game.Wear("raven_amulet_epic", EquipmentPlace.Amulet);
        game.Wear("hunters_trophy_epic", EquipmentPlace.Trophy);
        game.Wear("card_moon_epic", EquipmentPlace.Card1);
        game.Wear("card_flame_legendary", EquipmentPlace.Card2);
        foreach (var (family, copies) in new[] { ("moon", 4), ("flame", 2), ("sun", 3), ("wolf", 1), ("reaper", 5), ("tower", 2) })
        {
            for (var i = 0; i < copies; i++)
                game.InventoryManager.AddEquipment(game.DefsManager.CommonData.Equipment[$"card_{family}_common"], level: 1);
        }

        ConsumableItemInfo Add(string id)
        {
            potions.Add(id);
            return potions.GetUnEquippedItemInfosList().First(potion => potion.Data.ID == id);
        }
    }
}
