using Embermoor.Core.Balance;

namespace Embermoor.Meta.DailyQuests;

public interface IProgressReward
{
    RewardStatus Status { get; }
    int RequiredExperience { get; }
}

public interface IDailyQuestProgressListener
{
    void OnRewardIsReadyForCollect(IProgressReward reward);
}

/// <summary>A milestone chest of the daily quests, with its saved status.</summary>
public sealed class ProgressReward(ProgressRewardState state, ProgressRewardData data) : IProgressReward
{
    public RewardStatus Status { get => state.Status; set => state.Status = value; }
    public int RequiredExperience => data.Experience;
    public IReadOnlyDictionary<string, int> Reward => data.Reward;
}

/// <summary>The points that the player has earned with today's quests, and the milestone chests that they open.</summary>
public sealed class DailyQuestProgress
{
    private readonly DailyQuestProgressState _state;
    private readonly EntityLookup<ProgressRewardData> _definitions;
    private readonly IDailyQuestProgressListener _listener;

    public DailyQuestProgress(
        DailyQuestProgressState state, EntityLookup<ProgressRewardData> definitions, IDailyQuestProgressListener listener)
    {
        (_state, _definitions, _listener) = (state, definitions, listener);
        Restore();
    }

    /// <summary>The milestone chests, sorted by the points that they need.</summary>
    public IReadOnlyList<ProgressReward> Rewards { get; private set; } = [];
    public int Experience => _state.Experience;
    public int MaxExperience => Rewards.Count > 0 ? Rewards[^1].RequiredExperience : 0;

    public void GenerateNewRewards(int accountLevel)
    {
        _state.Experience = 0;
        _state.RewardStates.Clear();
        _state.RewardStates.AddRange(_definitions
            .Where(variant => variant.IsLevelPassed(accountLevel))
            .GroupBy(variant => variant.Experience)
            .Select(variants => new ProgressRewardState { Id = variants.MaxBy(variant => variant.RewardLevel)!.ID }));
        Restore();
    }

    public void AddExperience(int amount)
    {
        _state.Experience += amount;
        foreach (var reward in Rewards.Where(reward => reward.Status == RewardStatus.Closed && reward.RequiredExperience <= Experience))
        {
            reward.Status = RewardStatus.Opened;
            _listener.OnRewardIsReadyForCollect(reward);
        }
    }

    public ProgressReward? Find(IProgressReward reward) => Rewards.FirstOrDefault(own => own == reward);

    private void Restore() => Rewards =
    [
        .. _state.RewardStates
            .Where(saved => _definitions.Contains(saved.Id))
            .Select(saved => new ProgressReward(saved, _definitions[saved.Id]))
            .OrderBy(reward => reward.RequiredExperience),
    ];
}
