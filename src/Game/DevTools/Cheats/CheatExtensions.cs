using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Talents;

namespace Embermoor.DevTools.Cheats;

/// <summary>
/// Changes that the cheat menu and the options console make to the player's progress. The managers save them and push events as usual.
/// </summary>
public static class CheatExtensions
{
    public const string Source = "cheats";

    /// <summary>Id of the weapon that the hero holds when he has equipped none. Not meant for the inventory.</summary>
    private const string BareWeapon = "knife";
    private const int ScrollsWithAllItems = 5000;
    private static readonly string[] Scrolls = ["scroll_armor", "scroll_ring", "scroll_weapon", "scroll_pet"];

    extension(CurrencyManager wallet)
    {
        public void Cheat_Add(CurrencyType type, long amount) => wallet.AddCurrencyAmount(type, amount, new CurrencyChanged(Source));

        public void Cheat_AddAllCurrencies(long amount) =>
            Array.ForEach(Enum.GetValues<CurrencyType>(), type => wallet.Cheat_Add(type, amount));

        public void Cheat_ResetAllCurrencies() => Array.ForEach(Enum.GetValues<CurrencyType>(), wallet.Cheat_ResetCurrencyAmount);
    }

    extension(InventoryManager inventory)
    {
        /// <summary>Adds materials or equipment. Does nothing for other items.</summary>
        public void Cheat_AddItem(string id, int count)
        {
            for (var i = 0; i < count && inventory.GetInventoryItemData(id) is { } item; i++)
            {
                if (item is MaterialData)
                    inventory.AddMaterials(item.ID, 1);
                else if (item is EquipmentData equipment)
                    inventory.AddEquipment(equipment, level: 1);
            }
        }
    }

    extension(GameCore core)
    {
        public List<string> Cheat_GetItems() => [.. core.ItemsManager.InventoryItemsData.Keys.Where(id => id != BareWeapon)];

        /// <summary>Adds one of each item, and enough scrolls to upgrade them all.</summary>
        public void Cheat_AddAllItems()
        {
            var ids = core.Cheat_GetItems().ToLookup(id => core.ItemsManager.InventoryItemsData[id].LootKind == LootType.Consumable);
            foreach (var potion in ids[true])
                core.ConsumablesStateManager.Add(potion);

            var scrolls = Scrolls.Select(id => new InventoryItem(id, ScrollsWithAllItems));
            core.InventoryManager.AddItems([.. ids[false].Select(id => new InventoryItem(id, 1)), .. scrolls]);
        }

        public void Cheat_GrantAll(float experience, long crystals, long ofEachCurrency)
        {
            core.BattleManager.Progression.AddExperience(experience);
            core.CurrencyManager.Cheat_Add(CurrencyType.Soft, crystals);
            core.CurrencyManager.Cheat_AddAllCurrencies(ofEachCurrency);
        }
    }

    public static void Unlock(this ChaptersManager chapters, string chapterId, int completedCount)
    {
        if (completedCount == 0 && !chapters.IsChapterLocked(chapterId))
            return;

        chapters.ChapterPassedToStage(chapterId, completedCount);
        chapters.ChapterUnlockShowed(chapterId);
    }

    /// <summary>Raises the hero's level. For a lower level than the current one, only the experience changes.</summary>
    public static void Cheat_SetLevel(this Progression progression, int level)
    {
        progression.Level = Math.Min(level, progression.MaxLevel);
        progression.Experience = progression.GetExperienceForLevel(level);
    }

    public static void Cheat_UnlockAll(this TalentManager talents)
    {
        var progression = talents.CheatProgression;
        for (var left = talents.MaxLevel - talents.Level; left > 0 && progression.GetAvailableTalent() is [_, ..] available; left--)
            progression.UpgradeTalent(progression.GetRandomTalent(available));
    }
}
