namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static partial class Meta
    {
        public const string WorldPassed = "Window_world_passed";
        public const string EnergyRemaining = "Window_energy_remaining";
        public const string EnergyCost = "Window_energy_get";
    }
}
