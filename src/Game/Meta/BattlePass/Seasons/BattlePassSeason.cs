namespace Embermoor.Meta.BattlePass.Seasons;

/// <summary>
/// A season of the battle pass: a free and a premium reward for each level, and the bonus reward that can be earned repeatedly after the
/// last level. The rewards with index 0 are open from the start.
/// </summary>
public sealed class BattlePassSeason
{
    private readonly BattlePassData _data;

    public BattlePassSeason(BattlePassData data, BattlePassDataContainer all)
    {
        ArgumentNullException.ThrowIfNull(data);
        _data = data;
        FreeRewards = CreateTrack(all.FreeRewards);
        PremiumRewards = CreateTrack(all.PremiumRewards);
        AdditionalReward = new BattlePassReward(all.AdditionalRewards.FirstOrDefault(IsOwn), all.RewardGroupsById);
        LevelUpData = all.BattlePassLevelUps;

        bool IsOwn(BattlePassBaseRewardData entry) => entry.ContainerId == data.RewardContainerId;

        DefaultBattlePassReward[] CreateTrack(IEnumerable<BattlePassProgressionRewardData> entries) =>
        [
            .. entries.Where(IsOwn).OrderBy(entry => entry.Level)
                .Select((entry, index) => new DefaultBattlePassReward(index, entry, all.RewardGroupsById)),
        ];
    }

    public IReadOnlyList<DefaultBattlePassReward> FreeRewards { get; }
    public IReadOnlyList<DefaultBattlePassReward> PremiumRewards { get; }
    public BattlePassReward AdditionalReward { get; }
    public IReadOnlyList<BattlePassLevelUp> LevelUpData { get; }

    public string Id => _data.ID;
    public string Name => _data.Name;
    public int SeasonNumber => _data.SeasonNumber;
    public string InAppId => _data.InAppId;
    public Timestamp StartDate => _data.StartDate;
    public Timestamp EndDate => _data.EndDate;
    public int LevelsCount => _data.LevelsCount;
    public int LevelsExperience => _data.LevelsExperience;
    public int AdditionalLevelsCount => _data.AdditionalLevelsCount;
    public int AdditionalLevelExperience => _data.AdditionalLevelsExperience;
    public IReadOnlyList<BattlePassFeature> Features => _data.Features;

    public int DefaultPassMaxExperience => LevelsExperience * (LevelsCount - 1);
    public int AdditionalPassMaxExperience => AdditionalLevelsCount * AdditionalLevelExperience;
    public int MaxExperience => DefaultPassMaxExperience + AdditionalPassMaxExperience;

    public int CalculateLevelForExperience(int experience) => Math.Min(Divide(experience, LevelsExperience), LevelsCount);

    /// <summary>The index of the last reward on the track that this much experience opens.</summary>
    public int CalculateRewardNumberForExperience(int experience) => Math.Min(CalculateLevelForExperience(experience), LevelsCount - 1);

    public int CalculateAdditionalRewardCountForExperience(int experience) =>
        Math.Clamp(Divide(experience - DefaultPassMaxExperience, AdditionalLevelExperience), 0, AdditionalLevelsCount);

    public bool Owns(IDefaultBattlePassReward reward) =>
        (reward.IsFreeReward ? FreeRewards : PremiumRewards).ElementAtOrDefault(reward.Index) == reward;

    private static int Divide(int amount, int step) => step == 0 ? 0 : amount / step;
}
