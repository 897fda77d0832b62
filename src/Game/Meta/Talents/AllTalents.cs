namespace Embermoor.Meta.Talents;

public sealed class TalentStrength() : TalentBase(TalentType.Strength, "Window_talents_hp", ["max_health"]);
public sealed class TalentPower() : TalentBase(TalentType.Power, "Window_talents_power", ["attack_bonus"]);
public sealed class TalentRecover() : TalentBase(TalentType.Recover, "Window_talents_healing", ["healing_bonus"]);
public sealed class TalentIronBulwark() : TalentBase(TalentType.IronBulwark, "Window_talents_resis", ["collision_resistance"]);
public sealed class TalentAgile() : TalentBase(TalentType.Agile, "Window_talents_speed", ["attack_speed"], "+{0}%");
public sealed class TalentInspire() : TalentBase(TalentType.Inspire, "Window_talents_inspire", ["healing_level_up_bonus"]);
public sealed class TalentGlory() : TalentBase(TalentType.Glory, "Window_talents_glory", ["ability"], showOnUpgradeScreen: false);
public sealed class TalentRange() : TalentBase(TalentType.Range, "Window_talents_range", ["range_bonus"]);

public sealed class TalentVampirism() : TalentBase(TalentType.Vampirism, "Window_talents_vampirism", ["vampirism_bonus"], "+{0}%");

public sealed class TalentRegeneration() : TalentBase(
    TalentType.Regeneration, "Window_talents_regeneration", ["regeneration_bonus"], "+{0}%");

public sealed class TalentEnhanceEquipment() : TalentBase(
    TalentType.EnhanceEquipment, "Window_talents_armor", ["equipment_characteristic"], "+{0}%");

public sealed class TalentTimeReward() : TalentBase(
    TalentType.TimeReward, "Window_talents_reward", ["time_is_rewarded", "scroll_in_minute", "hero_pr_cur"], showOnUpgradeScreen: false);

public sealed class TalentCriticalChance() : TalentBase(
    TalentType.CriticalChance, "Window_talents_critical_chance", ["critical_chance_bonus"], "+{0}%", nameKey: "Window_critical_chance");
