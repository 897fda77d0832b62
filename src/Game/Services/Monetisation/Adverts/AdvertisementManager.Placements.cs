using System.Collections.ObjectModel;

namespace Embermoor.Services.Monetisation.Adverts;

public sealed partial class AdvertisementManager
{
    /// <summary>
    /// The placement name that all rewarded adverts share. The feature that asks is given by the <see cref="AdvertisingPlacementType"/>.
    /// </summary>
    public const string VideoRewarded = "VideoRewarded";

    public const string Interstitial = "Interstitial";

    public const string Default = "Default";
    public const string RewardedVideoFewAds = "RewardedVideoFewAds";
    public const string SkippableEndGameRun = "endofgamerun";
    public const string RewardedEndGameRun = "RewardedEndOfGameRun";
    public const string RewardedTimeBonus = "TimeReward";
    public const string UpgradeEquip = "UpgradeEquip";
    public const string StartRun = "NewLocation";
    public const string GetEnergy = "GetEnergy";
    public const string SpinningWheel = "SpinningWheel";
    public const string RevivePlayer = "RevivePlayer";
    public const string Engineer = "Engineer";
    public const string NewSkillRoll = "NewSkillRoll";
    public const string GrLocation = "GrLocation";
    public const string GrChests = "GrChests";
    public const string FreeCurrency = "FreeHardCurrency";
    public const string GrRewards1 = "GrRewards1";
    public const string GrRewards2 = "GrRewards2";

    /// <summary>What the player gets for an advert at each placement. Analytics lists watched adverts in this order.</summary>
    public static IReadOnlyDictionary<string, TypeReward> AdPlacements { get; } = new ReadOnlyDictionary<string, TypeReward>(
        new OrderedDictionary<string, TypeReward>
        {
            [Default] = TypeReward.Miss,
            [RewardedVideoFewAds] = TypeReward.Miss,
            [SkippableEndGameRun] = TypeReward.Miss,
            [RewardedEndGameRun] = TypeReward.MaterialsAndSoft,
            [RewardedTimeBonus] = TypeReward.MaterialsAndSoft,
            [UpgradeEquip] = TypeReward.Soft,
            [StartRun] = TypeReward.Miss,
            [GetEnergy] = TypeReward.Energy,
            [SpinningWheel] = TypeReward.Soft,
            [RevivePlayer] = TypeReward.ExtraLife,
            [Engineer] = TypeReward.Miss,
            [NewSkillRoll] = TypeReward.Miss,
            [GrLocation] = TypeReward.Miss,
            [GrChests] = TypeReward.Miss,
            [FreeCurrency] = TypeReward.Miss,
            [GrRewards1] = TypeReward.Miss,
            [GrRewards2] = TypeReward.Miss,
        });
}
