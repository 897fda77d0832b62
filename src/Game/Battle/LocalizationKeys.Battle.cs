namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static partial class Battle
    {
        public const string Level = "Window_battle_lvl";
        public const string MaxLevel = "Window_battle_lvl_max";
        public const string NewAbility = "Window_levelup_new";
        public const string HeldAbility = "Window_levelup_held";
        public const string DamageTextHeadshot = "Window_battle_headshot";
        public const string DamageTextMiss = "Window_battle_miss";
        public const string SlainBy = "Window_battle_slain_by";
        public const string SlainByPoison = "Window_battle_slain_by_poison";
        public const string SlainByFire = "Window_battle_slain_by_fire";
        public const string BossReturns = "Timer_Boss_World";
        public const string BossBlows = "Boss_blows";
        public const string BossBeaten = "Boss_beaten";
        public const string LuckyWheelAdsLeft = "Window_lucky_wheel_adver";
        public const string LuckyWheelAdsButton = "Window_lucky_wheel_button_play";

        public static string BossName(string enemyId) => "Name_boss_" + enemyId;

        /// <param name="kind">A word of the id of an enemy or of a deadly place, such as "wolf" or "BurningFloor".</param>
        public static string KillerName(string kind) => "Name_killer_" + kind;
    }
}
