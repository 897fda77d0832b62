namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class PlaceLocks
    {
        public const string Level = "BottomHud_lvl_lock";
        public const string BattlePass = "Place_lock_battle_pass";
        public const string Subscription = "Place_lock_subscription";
    }
}
