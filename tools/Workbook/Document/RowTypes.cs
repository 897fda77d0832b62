/*
 * Declares the columns of pages that need a row type of their own. Attributes give the page and
 * the headers, while the property names, unless overridden, are the JSON keys that RowForm relies
 * on.
 */
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.LuckyWheel;
using Newtonsoft.Json;

namespace Workbook.Document;

// Rows of the pages whose form differs from the game's records. RowForm converts between the two.

[SheetPageRef("Progression")]
public sealed class ProgressionStep
{
    [SheetColumnName("Опыт")] public float Value { get; init; }
}

[SheetPageRef("Monsters")]
public sealed class EnemyRow : Entity
{
    /// <summary>
    /// The first and second entry of the enemy's list of kinds, so their order matters.
    /// </summary>
    [SheetColumnName("Тип_1")] public MonsterKind Kind1 { get; init; }
    [SheetColumnName("Тип_2")] public MonsterKind Kind2 { get; init; }
    [SheetColumnName("Скорость")] public float Speed { get; init; }
    [SheetColumnName("tag")] public string[] Tags { get; init; } = [];
    [SheetColumnName("MonsterKilledAnalyticsEventRequired")] public bool MonsterKilledEventRequired { get; init; }
}

/// <summary>
/// Adds no members: the separate type is what gives these records a page of their own.
/// </summary>
[SheetPageRef("Demon", PerChapter = true)]
public sealed class DemonData : AbilityProbability;

/// <summary>
/// Both wheels share these columns. The derived type only selects the page, and with it the wheel
/// that RowForm writes into the entry.
/// </summary>
public abstract class LuckyWheelRow
{
    /// <summary>
    /// The definitions spell this key differently from the property, so it has to be given here.
    /// </summary>
    [JsonProperty("reward_type")]
    [SheetColumnName("Тип награды")] public RewardType RewardType { get; init; }
    [SheetColumnName("Параметры награды")] public Dictionary<string, string> Parameters { get; init; } = [];
    [SheetColumnName("Этап")] public int Stage { get; init; }
    [SheetColumnName("Вес награды")] public float Weight { get; init; }
    [SheetColumnName("Список умений")] public int ListId { get; init; }
}

[SheetPageRef("LuckyWheel_Boss", PerChapter = true)]
public sealed class BossLuckyWheelItemData : LuckyWheelRow;

[SheetPageRef("LuckyWheel_Special", PerChapter = true)]
public sealed class SpecialLuckyWheelItemData : LuckyWheelRow;
