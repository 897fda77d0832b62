namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Visitors
    {
        public const string DemonExchange = "Window_devil_exchange";
        public const string BlessingOfHealth = "Window_engineer_blessing_health_info";
        public const string BlessingOfAttack = "Window_engineer_blessing_attack_info";
        public const string WheelPrize = "Window_lucky_wheel_won";
        public const string SpecialWheelSpeech = "Window_lucky_wheel_special_speech";
    }
}
