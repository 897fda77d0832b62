using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Fusion;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Mercenaries;
using Embermoor.Meta.Roulette;
using Embermoor.Meta.Talents;
using Embermoor.Meta.TarotCards;

namespace Embermoor.Services.Analytics.Catalogue;

internal sealed partial class AnalyticsCatalogue
{
    private IRow[] Items() =>
    [
        On<CraftFusedEvent>("craft_fused", (e, p) => p.Add("item_id", e.ItemID)),
        On<ItemUpgradedEvent>("item_upgraded",
            (e, p) => p.Add("item_id", e.ItemID).Add("upgrade_level", e.UpgradeLevel).Add("rarity", e.Rarity).Add("item_type", e.Type)),
        On<ItemDismantledEvent>("item_dismantled", (e, p) => p.Add("item_id", e.ItemID).Add("rarity", e.Rarity).Add("item_type", e.Type)),
        On<ItemEquippedEvent>("item_equipped",
            (e, p) => p.Add("item_id", e.ItemID).Add("rarity", e.Rarity).Add("item_type", e.Type).Add("upgrade_level", e.Level)),
        On<TaroCardCollectedEvent>("taro_card_collected", (e, p) => p.Add("item_id", e.Id)),
        On<TaroCardEquippedEvent>("taro_card_equipped", (e, p) => p.Add("item_id", e.Id)),
        On<TaroCardUpgradedEvent>("taro_card_upgraded", (e, p) => p.Add("item_id", e.Id).Add("to_rarity", e.ToRarity)),
        On<TaroCardMatchedWithEquipmentEvent>("taro_card_matched_with_equipment",
            (e, p) => p.Add("item_id", e.Id).AddNumbered("matched_equipment", e.EquipmentIds), isDirect: true),
        On<AmuletTrophyCollectedEvent>("amulet_trophy_collected", (e, p) => p.Add("item_id", e.Id).Add("item_type", e.Type)),
        On<AmuletTrophyEquippedEvent>("amulet_trophy_equipped", (e, p) => p.Add("item_id", e.Id).Add("item_type", e.Type)),
        On<ConsumableMenuOpenedEvent>("consumable_items_menu_opened", AddEquippedPotions, isDirect: true),
        On<ConsumableEquippedEvent>("consumable_item_equipped",
            (e, p) => p.Add("id", e.ID).Add("type", e.Type).Add("elemental_damage", e.EffectType).Add("placement", e.Placement)),
        On<ConsumableUsedEvent>("consumable_item_used",
            (e, p) => p.Add("id", e.ID).Add("type", e.Type).Add("elemental_damage", e.EffectType)),
    ];

    private IRow[] Hub() =>
    [
        On<HeroBoughtEvent>("hero_received", (e, p) => p.Add("hero_name", e.HeroId)),
        On<HeroUpgradedEvent>("hero_upgraded",
            (e, p) => p.Add("hero_name", e.HeroId).Add("hero_level", e.HeroLevel).Add("price", e.SoftPrice)),
        On<StatsUpgradedEvent>("characteristic_level_up", (e, p) => p.Add("characteristic_name", e.Type).Add("upgrade_level", e.Level)),
        On<TalentsUpgradedEvent>("talents_upgraded",
            (e, p) => p.Add("talent_system_level", e.LevelsSum).Add("talent_type", e.TalentType).Add("talent_type_level", e.TypeLevel)),
        On<MercenaryCollectedEvent>("mercenary_crystals_get", (e, p) => p.Add("received_crystals", e.Amount).Add("mercenary_id", e.Id)
            .Add("upgrade_level", mercenaries.GetMercenaryStateByType(e.Id)?.CurrentLevel ?? 0).Add("from", e.From)),
        On<MercenaryUpgradedEvent>("mercenary_level_up",
            (e, p) => p.Add("mercenary_id", e.Id).Add("upgrade_level", e.MercenaryState.CurrentLevel)),
        On<MercenaryUpgradedEvent>("mercenary_status_changed",
            (e, p) => p.Add("mercenary_id", e.Id).Add("moved_to_altar", e.MovedToAltar), when: e => e.IsMaxUpgrade),
        On<MercenariesAltarUpgradedEvent>("mercenary_hub_level_up",
            (e, p) => p.Add("upgrade_type", e.UpgradeType).Add("level", e.UpgradedLevel)),
        On<RouletteRolledEvent>("roulette_rolled", (e, p) => p.Add("cost", e.Cost).Add("item_id", e.ItemId)),
        On<ConsumableCraftStartedEvent>("consumable_craft_started", (e, p) => p.Add("id", e.RecipeID).Add("flask", e.StationID)),
        On<ConsumableCraftFinishedEvent>("consumable_craft_finished",
            (e, p) => p.Add("id", e.RecipeID).Add("flask", e.StationType).Add("method", e.FinishMethod)),
        On<AlchemyRecipeReceivedEvent>("alchemy_recipe_received", (e, p) => p.Add("id", e.ID).Add("method", e.AcquiringSource)),
    ];

    private static void AddEquippedPotions(ConsumableMenuOpenedEvent e, ParamWriter p)
    {
        foreach (var (index, item) in (e.EquippedItems ?? []).Index())
            p.Add($"item_{index + 1}", item.State.ID ?? "").Add($"item_{index + 1}_placement", item.State.Placement);
    }
}
