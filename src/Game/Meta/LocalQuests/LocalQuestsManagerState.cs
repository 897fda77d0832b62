using Newtonsoft.Json;

namespace Embermoor.Meta.LocalQuests;

public sealed class LocalQuestsManagerState : TrackingState
{
    /// <summary>The quests of each sender, by the hash of the sender's id.</summary>
    public Dictionary<int, SenderQuestsData> SendersStateMap { get; set; } = [];
}

public sealed class SenderQuestsData
{
    public int SenderHash { get; set; }
    public List<string> AwaitingQuests { get; set; } = [];
    public List<string> CompletedQuests { get; set; } = [];
    public string? CurrentQuestId { get; set; }
    public Dictionary<string, int> CurrentQuestProgress { get; set; } = [];
    public Timestamp LastQuestCompleteTime { get; set; }
    public bool IsActiveForTimer { get; set; } = true;
    public bool IsActiveForLevel { get; set; }

    /// <summary>The items of the sender's reward that are still on the ground: id → count.</summary>
    public Dictionary<string, int> UncollectedLoot { get; set; } = [];

    [JsonIgnore]
    public bool IsLineCompleted => AwaitingQuests.Count == 0 && CurrentQuestId == null;

    [JsonIgnore]
    public string? NextQuestId => AwaitingQuests.Count > 0 ? AwaitingQuests[0] : null;

    [JsonIgnore]
    public bool IsActive => IsActiveForTimer && IsActiveForLevel;
}
