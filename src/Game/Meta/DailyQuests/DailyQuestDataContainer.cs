using Embermoor.Core.Balance;
using Embermoor.Meta.Talents;
using Embermoor.Meta.Tasks;
using Newtonsoft.Json;

namespace Embermoor.Meta.DailyQuests;

public sealed class DailyQuestDataContainer : IDefinition
{
    public required DailyQuestCommonData Common { get; init; }
    public required EntityLookup<QuestData> Quests { get; init; }
    public required EntityLookup<QuestRule> Rules { get; init; }
    public required EntityLookup<ProgressRewardData> Rewards { get; init; }
    public required EntityLookup<TaskData> Tasks { get; init; }
}

[SheetPageRef("DailyQuestCommon")]
public sealed class DailyQuestCommonData
{
    public int DailyQuestCount { get; init; }

    /// <summary>The time of day at which new quests come, in UTC, written "HH:mm:ss".</summary>
    public TimeSpan ResetTime { get; init; }
}

/// <summary>
/// A daily quest. For each quest number, the game picks the quests whose rule holds and, of these, those with the highest level. They take
/// turns day by day.
/// </summary>
[SheetPageRef("DailyQuests")]
public sealed class QuestData : Entity
{
    /// <summary>The number of the quest's place in the day's list, starting at 1.</summary>
    public int QuestNumber { get; init; }
    public int QuestLevel { get; init; }
    [SheetColumnName("TaskID")] public string? TaskId { get; init; }
    [SheetColumnName("RulesID")] public string? RulesId { get; init; }

    [JsonProperty("exp")]
    public int Experience { get; init; }

    /// <summary>
    /// The key of the description text, such as "DailyQuest_monsters". The text has the placeholder {0} for the task's amount.
    /// </summary>
    [JsonProperty("desc")]
    public required string Description { get; init; }

    public int QuestIndex => QuestNumber - 1;
}

/// <summary>Base class of definitions that apply only to certain account levels. A negative level sets no limit.</summary>
public abstract class AccountLevelEntity : Entity
{
    [JsonProperty("lvlMin")]
    [DefaultIfEmpty(-1)]
    public int LevelMin { get; init; } = -1;

    [JsonProperty("lvlMax")]
    [DefaultIfEmpty(-1)]
    public int LevelMax { get; init; } = -1;

    public bool IsLevelPassed(int level) => level >= LevelMin && (LevelMax < 0 || level <= LevelMax);
}

[SheetPageRef("DailyQuestRules")]
public sealed class QuestRule : AccountLevelEntity
{
    /// <summary>Whether the quest is meant for the heroic mode only. Not used.</summary>
    [SheetColumnName("IsNeedHeroicMode")] public bool NeedHeroicMode { get; init; }
    [SheetColumnName("TalentsLevelMin"), NewIfEmpty] public Dictionary<TalentType, int> TalentsLvlMin { get; init; } = [];
    public bool NeedDailyRewardsActive { get; init; }

    public bool IsTalentsPassed(TalentManager talents) => TalentsLvlMin.All(needed => talents.GetTalentLevel(needed.Key) >= needed.Value);
}

/// <summary>
/// The reward of a milestone chest. Of those with the same experience, the one with the highest reward level that fits the account level is
/// used.
/// </summary>
[SheetPageRef("DailyQuestRewards")]
public sealed class ProgressRewardData : AccountLevelEntity
{
    [JsonProperty("exp")]
    public int Experience { get; init; }
    public int RewardLevel { get; init; }
    public required IReadOnlyDictionary<string, int> Reward { get; init; }
}
