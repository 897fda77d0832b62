using Embermoor.Meta.Account;
using Embermoor.Meta.DailyRewards;
using Embermoor.Meta.Talents;
using Embermoor.Meta.Tasks;
using Task = Embermoor.Meta.Tasks.Task;

namespace Embermoor.Meta.DailyQuests;

/// <summary>Creates the daily quests from their definitions.</summary>
public sealed class QuestListGenerator(DailyQuestDataContainer data, RuleChecker rules)
{
    /// <summary>
    /// Creates the quests of one day: one for each quest number, or none if no quest with that number has a rule that holds. If several
    /// quests of the highest level fit, they take turns day by day.
    /// </summary>
    /// <param name="day">Counts up from day to day.</param>
    public IEnumerable<DailyQuest> GenerateNewQuests(int day) => Enumerable.Range(0, data.Common.DailyQuestCount)
        .Select(index => data.Quests
            .Where(quest => quest.QuestIndex == index && rules.IsRulesPassed(quest.RulesId) && FindTask(quest.TaskId) != null)
            .GroupBy(quest => quest.QuestLevel)
            .MaxBy(level => level.Key)?
            .ToList())
        .OfType<List<QuestData>>()
        .Select(variants => Create(variants[day % variants.Count]));

    /// <summary>Creates every quest whose task is of this type, whatever its rule says.</summary>
    public IEnumerable<DailyQuest> GenerateAllOf(TaskType type) =>
        data.Quests.Where(quest => FindTask(quest.TaskId)?.TaskType == type).Select(Create);

    /// <summary>Creates a quest from its saved state. Null if the quest or its task has left the definitions.</summary>
    public DailyQuest? Restore(DailyQuestState state) =>
        state.TaskState != null && data.Quests.TryGetValue(state.Id, out var quest) && FindTask(state.TaskState.Id) is { } task
            ? new DailyQuest(state, quest, new Task(task, state.TaskState))
            : null;

    private DailyQuest Create(QuestData quest)
    {
        var state = new DailyQuestState { Id = quest.ID, Index = quest.QuestIndex, Experience = quest.Experience, TaskState = new() };
        return new DailyQuest(state, quest, new Task(FindTask(quest.TaskId)!, state.TaskState));
    }

    private TaskData? FindTask(string? id) => id != null && data.Tasks.TryGetValue(id, out var task) ? task : null;
}

public sealed class RuleChecker(
    DailyQuestDataContainer data, AccountManager account, TalentManager talents, DailyRewardsStartManager loginRewards)
{
    public bool IsRulesPassed(string? ruleId) => ruleId != null && data.Rules.TryGetValue(ruleId, out var rule)
        && rule.IsLevelPassed(account.ReachedLevel) && rule.IsTalentsPassed(talents)
        && (!rule.NeedDailyRewardsActive || loginRewards.IsWindowAvailable);
}
