namespace Embermoor.Meta.BattlePass.Seasons;

/// <summary>
/// A perk of a season's premium pass: more energy, item drops, idle income or account experience (the number is an amount or a percentage),
/// or the engineer's gift without an advert. Only AccountExp10 and BattleMasterNoAds have an effect.
/// </summary>
public enum BattlePassFeature { None, Energy30, Energy40, BattleItemsProb10, TimeReward20, AccountExp10, BattleMasterNoAds }

public static class BattlePassFeatureUtils
{
    public static int? GetMaxEnergy(this BattlePassFeature feature) => feature switch
    {
        BattlePassFeature.Energy30 => 30,
        BattlePassFeature.Energy40 => 40,
        _ => null,
    };

    public static float? GetItemsInBattleDropProb(this BattlePassFeature feature) =>
        feature == BattlePassFeature.BattleItemsProb10 ? 0.1f : null;

    public static float? GetTimeRewardIncreaseProb(this BattlePassFeature feature) =>
        feature == BattlePassFeature.TimeReward20 ? 0.2f : null;

    public static float? GetAccountExperienceIncreaseProb(this BattlePassFeature feature) =>
        feature == BattlePassFeature.AccountExp10 ? 0.1f : null;

    public static bool IsBattleMasterAdsDisabled(this BattlePassFeature feature) => feature == BattlePassFeature.BattleMasterNoAds;
}
