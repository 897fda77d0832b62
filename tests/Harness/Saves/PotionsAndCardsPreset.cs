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
        (string Id, int Count)[] cards =
        [
            ("moon_common", 4), ("flame_common", 2), ("reaper_epic", 1), ("reaper_common", 5), ("sun_rare", 1), ("sun_common", 3),
            ("frost_rare", 1), ("wolf_common", 1), ("venom_common", 2), ("tower_common", 1), ("lantern_enchanted_legendary", 1),
        ];
        foreach (var id in cards.SelectMany(card => Enumerable.Repeat($"card_{card.Id}", card.Count)))
            game.InventoryManager.AddEquipment(game.DefsManager.CommonData.Equipment[id], level: 1).IsNew = id == "card_wolf_common";

        ConsumableItemInfo Add(string id)
        {
            potions.Add(id);
            return potions.GetUnEquippedItemInfosList().First(potion => potion.Data.ID == id);
        }
    }
}
