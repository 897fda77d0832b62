using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Tasks;

public enum TaskType
{
    None, OpenGame, OpenChest, BuyInStore, SpendHard, SpendSouls, MercenaryUpgrade, UpgradeItem, DeconstructItem, MergeItem, LevelUp,
    StatUpgraded, RouletteRolled, AdWatched, KillMonster, DailyQuestCompleted, KillBoss, TeleportToBase, EngineerStatUpgraded,
    MercenaryRewardCollected,
}

/// <summary>What it takes to claim a finished task: nothing, the premium pass, or an advert.</summary>
public enum TaskGroup { Free, BattlePass, Ads }

[SheetPageRef("DailyQuestTasks")]
public sealed class TaskData : Entity
{
    public TaskType TaskType { get; init; }

    [JsonProperty("task_group")]
    public TaskGroup TaskGroup { get; init; }

    /// <summary>
    /// What counts toward a task: chest ids for OpenChest, stats for StatUpgraded, kinds of payment such as "inapp" for BuyInStore. Tasks
    /// of these types need at least one; other types ignore them.
    /// </summary>
    public IReadOnlyList<string> Parameters { get; init; } = [];

    public long Amount { get; init; }
}

public sealed class TaskState
{
    public string Id { get; set; } = "";
    public long Amount { get; set; }
}
