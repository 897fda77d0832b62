namespace Embermoor.Meta.Economy.Rewards;

// tools/Pack compiles this file too, to check the packs of the shop. So it uses no other type than CurrencyType.
public sealed partial class RewardItems
{
    // The ids of rewards that aren't items, as definitions write them.
    public const string SoftKey = "SoftCurrency";
    public const string HardKey = "HardCurrency";
    public const string AmethystKey = "AmethystCurrency";
    public const string FestivalKey = "FestivalCurrency";
    public const string RecurringEventCurrencyKey = "RecurrencyEvent_Currency";
    public const string HomewardBoneKey = "HomewardBone";
    public const string BloodEssenceKey = "BloodEssence";
    public const string HeroProgressKey = "HeroProgressCurrency";
    public const string EnergyKey = "energy";
    public const string ExperienceKey = "Experience";
    public const string FreeResurrectionKey = "free_resurrection";
    public const string CommonChestKey = "common_key";
    public const string RareChestKey = "rare_key";
    public const string CubeChestKey = "cube_key";
    public const string PyramidChestKey = "pyramid_key";
    public const string ResistChestKey = "resist_chest_key";
    public const string NobleChestKey = "noble_chest_key";
    public const string ConsumablesChestKey = "consumables_chest_key";

    /// <summary>Reward id → currency, in the order in which rewards list them.</summary>
    public static IReadOnlyDictionary<string, CurrencyType> CurrencyIds { get; } = new Dictionary<string, CurrencyType>
    {
        [SoftKey] = CurrencyType.Soft,
        [HardKey] = CurrencyType.Hard,
        [AmethystKey] = CurrencyType.Amethyst,
        [FestivalKey] = CurrencyType.FestivalCurrency,
        [RecurringEventCurrencyKey] = CurrencyType.RecurringCurrency,
        [HomewardBoneKey] = CurrencyType.HomewardBone,
        [BloodEssenceKey] = CurrencyType.BloodEssence,
        [HeroProgressKey] = CurrencyType.HeroProgress,
    };
}
