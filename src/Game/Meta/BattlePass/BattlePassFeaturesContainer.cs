using Embermoor.Meta.BattlePass.Seasons;

namespace Embermoor.Meta.BattlePass;

/// <summary>
/// The perks of the running season (<see cref="BattlePassFeature"/>). They only apply if the player has the premium pass.
/// </summary>
/// <param name="processor">Null until the pass is set up; managers that give rewards in their own set-up may ask earlier.</param>
public sealed class BattlePassFeaturesContainer(BattlePassProcessor? processor)
{
    private IReadOnlyList<BattlePassFeature> Owned =>
        processor is { IsPremiumSeason: true, ActiveSeason: { } season } ? season.Features : [];

    /// <summary>Whether the running season has this perk, even if the player doesn't have the premium pass.</summary>
    public bool IsFeatureContainsInActiveSeason(BattlePassFeature feature) => processor?.ActiveSeason?.Features.Contains(feature) == true;

    public bool TryGetEnergyMaxValue(out int energy)
    {
        energy = Owned.Max(feature => feature.GetMaxEnergy()) ?? 0;
        return energy > 0;
    }

    public void TryGetItemsInBattleDropProb(out float bonus) => bonus = Owned.Max(feature => feature.GetItemsInBattleDropProb()) ?? 0;

    public void TryGetAccountExperienceIncreaseProb(out float bonus) =>
        bonus = Owned.Max(feature => feature.GetAccountExperienceIncreaseProb()) ?? 0;

    public bool IsBattleMasterAdsDisabled() => Owned.Any(feature => feature.IsBattleMasterAdsDisabled());
}
