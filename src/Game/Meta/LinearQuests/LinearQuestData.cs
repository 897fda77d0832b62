using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.LinearQuests;

[SheetPageRef("LinearQuests")]
public sealed class LinearQuestData
{
    public GameStatistics GameStatistic { get; init; }

    /// <summary>
    /// What counts toward the quest: ids of enemies or chests, or names of rarities, such as "fen_keeper" or "Rare". If empty, everything
    /// counts.
    /// </summary>
    public IReadOnlyList<string> Parameter { get; init; } = [];
    public long Requirement { get; init; }

    /// <summary>
    /// The key of the description text, such as "LinearQuest_monsters". The text can have the placeholder {0} for the requirement.
    /// </summary>
    public required string DescriptionKey { get; init; }
    public required string IconKey { get; init; }
    public CurrencyType CurrencyType { get; init; }
    public long CurrencyReward { get; init; }

    /// <summary>Whether the quest also counts what the player did before it began.</summary>
    public bool IsPermanent { get; init; }

    /// <summary>Not used: the panel always shows the progress.</summary>
    public bool IsShowingProgress { get; init; }

    public bool AsksToKill(string enemyId) =>
        GameStatistic is GameStatistics.KillMonster or GameStatistics.KillBoss && Parameter.Contains(enemyId);
}
