using Embermoor.Meta.Inventory;

namespace Embermoor.Core.Texts;

/// <summary>The texts that code asks for by itself.</summary>
public static partial class LocalizationKeys
{
    public static class Loading
    {
        public const string Begin = "Loading_begin";
        public const string Initializing = "Loading_initializing";
        public const string Core = "Loading_core";
        public const string Chapter = "Loading_chapter";
        public const string Rooms = "Loading_rooms";
        public const string Finished = "Loading_finished";
    }

    public static class Saves
    {
        public const string FailedTitle = "Saves_failed_title";
        public const string FailedText = "Saves_failed_text";
    }

    public static class Battle
    {
        public const string Level = "Window_battle_lvl";
        public const string MaxLevel = "Window_battle_lvl_max";
        public const string NewAbility = "Window_levelup_new";
        public const string HeldAbility = "Window_levelup_held";
        public const string DamageTextHeadshot = "Window_battle_headshot";
        public const string DamageTextMiss = "Window_battle_miss";
        public const string BossReturns = "Timer_Boss_World";
        public const string LuckyWheelAdsLeft = "Window_lucky_wheel_adver";
        public const string LuckyWheelAdsButton = "Window_lucky_wheel_button_play";
    }

    public static class Meta
    {
        public const string WorldPassed = "Window_world_passed";
        public const string EnergyRemaining = "Window_energy_remaining";
        public const string EnergyCost = "Window_energy_get";

        public static class Fusion
        {
            public const string InfoFirst = "Window_fuse_info_1";
            public const string InfoSecond = "Window_fuse_info_2";
            public const string InfoThird = "Window_fuse_info_3";
            public const string MaxLevel = "Window_fuse_lvl_max";
            public const string NewBonus = "Window_fuse_bonus";
        }

        public static class Inventory
        {
            public const string SortingByRarity = "Window_inventory_button_rarity";
            public const string SortingByType = "Window_inventory_button_slot";
            public const string Equip = "Window_inventory_equip";
            public const string Unequip = "Window_inventory_unequip";
            public const string Level = "Item_level";
            public const string LevelShort = "Item_level_sort";
            public const string LevelDeconstruct = "Item_level_sort";
            public const string DeconstructX = "Window_inventory_deconstruct_x";

            /// <summary>Empty for what no item shows.</summary>
            public static string StatKey(Stat stat) => stat switch
            {
                Stat.HP or Stat.HPBonus => "Item_stat_hp",
                Stat.DamageResistance => "Item_stat_resis_damage",
                Stat.CollisionResistance => "Item_stat_resis_collis",
                Stat.Dodge => "Item_stat_dodge",
                Stat.ProjectileResistance or Stat.ProjectileResistanceBonus => "Item_stat_resis_project",
                Stat.HealingEffect => "Item_stat_healing_heart",
                Stat.AirbornDamage or Stat.AirbornDamageBonus => "Item_damage_airborne",
                Stat.RangedDamage or Stat.RangedDamageBonus => "Item_damage_ranged",
                Stat.GroundDamage or Stat.GroundDamageBonus => "Item_damage_ground",
                Stat.MeleeDamage or Stat.MeleeDamageBonus => "Item_damage_melee",
                Stat.AttackSpeedBonus => "Item_stat_attack_speed",
                Stat.CritChance => "Hero_stat_crit_chance",
                Stat.CritMultiplier => "Item_stat_crit_multiplier",
                Stat.Damage or Stat.DamageBonus => "Item_stat_attack",
                Stat.CrystalsBattle => "Item_stat_crystals_battle",
                Stat.PetDamage => "Item_stat_pet_damage",
                Stat.PetAttackSpeed => "Item_stat_pet_attack_speed",
                Stat.PetCritChance => "Item_stat_pet_crit_chance",
                Stat.PetLeaderDamage => "Item_stat_pet_leader_damage",
                Stat.AttackSpeed => "Window_talents_speed_info_upgrade",
                _ => "",
            };

            public static string RarityKey(Rarity rarity) => rarity switch
            {
                Rarity.Common => "Item_rareness_common",
                Rarity.Uncommon => "Item_rareness_uncommon",
                Rarity.Rare => "Item_rareness_rare",
                Rarity.Epic => "Item_rareness_epic",
                Rarity.EnchantedEpic => "Item_rareness_enchanted_epic",
                Rarity.Legendary => "Item_rareness_legendary",
                Rarity.EnchantedLegendary => "Item_rareness_enchanted_legendary",
                _ => "",
            };
        }

        public static class Talents
        {
            public const string UpgradeLocalizeKey = "Window_talents_upgrade";
            public const string MaxLocalizeKey = "Window_talents_max";
            public const string NotLearnedLocalizeKey = "Window_talents_not_learned";
            public const string NotLearnedInfoHeadLocalizeKey = "Window_talents_not_learned_info_head";
        }
    }

    public static class Shop
    {
        public const string SafeTimeHour = "Window_shop_safe_time_1";
        public const string SafeTimeDay = "Window_shop_safe_time_2";
        public const string Take = "Window_shop_take";
        public const string Free = "Window_shop_safe_free";
        public const string Ads = "Window_shop_safe_ads";
        public const string OpenFirst = "Window_shop_safe_open_1";
        public const string OpenSecond = "Window_shop_safe_open_2";
        public const string Remaining = "Window_shop_specialbox_remaining";
        public const string FirstBuy = "Window_shop_firstbuy";
        public const string InstantBuy = "Window_shop_instant_buy";
    }

    public static class SystemMessage
    {
        public const string ConnectionError = "Window_shop_system_connection";
        public const string NotEnoughManyHard = "Window_shop_system_gold";
        public const string PurchaseProcessing = "system_purchase_processing";
    }
}
