using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Breakables;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Battle.World.Hero;
using Embermoor.Meta.ActiveSkills;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Modes.Gates;
using Embermoor.Modes.Home;
using Embermoor.UI.Windows;

namespace Embermoor.Services.Analytics.Catalogue;

internal sealed partial class AnalyticsCatalogue
{
    private IRow[] Fight() =>
    [
        On<MonsterKilledEvent>("monster_killed", (e, p) => p.Add("monster_name", e.Name), when: e => !e.IsBoss && e.RegisterAnalyticsEvent),
        On<MonsterKilledEvent>("boss_killed", (e, p) => p.Add("monster_name", e.Name), when: e => e.IsBoss),
        On<PlayerDeath>("am_gameplay_death",
            (e, p) => p.Add("source", e.EnemyId).Add("current_weapon", e.CurrentWeaponID).Add("current_armor", e.CurrentArmorID)),
        On<HeroLevelReachedEvent>("am_hero_level_up", (e, p) => p.Add("lvl_num", e.Level)),
        On<StartUltimateAbility>("activate_ultimate"),
        On<ActiveSkillUsedEvent>("active_skill_used",
            (e, p) => p.Add("item_id", e.ItemID).Add("rarity", e.Rarity).Add("upgrade_level", e.UpgradeLevel)),
        On<OpenGateEvent>("gate_opened", (e, p) => p.Add("gate_name", e.Name)),
        On<ItemDroppedEvent>("item_dropped", (e, p) => p.Add("item_id", e.ItemID)
            .Add("count", e.Count).Add("rarity", e.Rarity).Add("item_type", e.Type).Add("drop_source", e.DropSource)),
        On<BreakableObjectDestroyedEvent>("breakable_object_destroyed", (e, p) => p.Add("object_id", e.BreakableObjectId)),
        On<ChapterChangedEvent>("chapter_changed", (e, p) => p.Add("chapter_id", e.ChapterId)),
        On<TeleportToBaseTriggeredEvent>("teleport_to_base_triggered"),
        On<ResistibleBossEncounterFinishedEvent>("resistible_boss_encounter_finished", AddEncounter, isDirect: true),
        On<BattleShowWindowEvent>("am_open_window", (e, p) => p.Add("window_name", WindowName(e.WindowData?.GetType()))
            .Add("crystal_currency_balance", Crystals).Add("hard_currency_balance", Gold)),
        On<BattleHiddenActiveWindowEvent>("npc_window_closed", AddHeroValues, when: _ => battle.Player != null),
    ];

    private static string? WindowName(Type? windowData) => windowData?.Name.Replace("WindowData", "");

    private void AddHeroValues(BattleHiddenActiveWindowEvent e, ParamWriter p) => p
        .Add("window_name", WindowName(e.WindowDataType))
        .Add("hero_attack", battle.Player.ProjectileDamageCharacteristic.CurrentDamage)
        .Add("hero_attack_zone", battle.Player.GetCurrentStatValue(UpgradeType.AttackRange))
        .Add("hero_current_hp", battle.Player.HealthCharacteristic.Health)
        .Add("hero_max_hp", battle.Player.HealthCharacteristic.MaxHealth)
        .Add("hero_attack_speed", battle.Player.GetCurrentStatValue(UpgradeType.AttackSpeed))
        .Add("hero_crit_chance", battle.Player.GetCurrentStatValue(UpgradeType.CriticalChance))
        .Add("hero_souls", wallet.GetCurrencyAmount(CurrencyType.HeroProgress))
        .Add("hero_souls_bag_size", wallet.MaxHeroProgressCurrencyAmount)
        .Add("current_crystals", Crystals);

    private static void AddEncounter(ResistibleBossEncounterFinishedEvent e, ParamWriter p)
    {
        p.Add("boss_id", e.BossId).Add("is_win", e.IsWin)
            .AddNumbered("resist", e.ResistsParams.Resistance?.Keys).AddNumbered("weakness", e.ResistsParams.Weakness?.Keys);
        AddMatches(p, "resist", e.ResistsWeaponMatches);
        AddMatches(p, "weakness", e.WeaknessesWeaponMatches);
    }

    private static void AddMatches(ParamWriter p, string kind, IReadOnlyList<ResistWeaponMatchParams>? matches)
    {
        foreach (var (resist, equipment) in matches ?? [])
        {
            foreach (var id in equipment?.DefaultIfEmpty("none") ?? [])
                p.Add($"{kind}_{resist}_equipment_match", id);
        }
    }
}
