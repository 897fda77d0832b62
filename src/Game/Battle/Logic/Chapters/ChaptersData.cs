using System.Collections.ObjectModel;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.Chapters;

public sealed class ChaptersData : IDefinition
{
    public required IReadOnlyDictionary<string, ChapterData> ChapterById { get; init; }
}

/// <summary>The definitions of a chapter's fights: its monsters, the abilities on offer and the fortune teller's wheels.</summary>
public sealed class ChapterData
{
    private Dictionary<LuckyWheelType, LuckyWheelItemData[]>? _wheels;

    [JsonProperty("items")]
    private readonly List<LuckyWheelItemData> _wheelItems = [];

    public required EntityLookup<MonsterStageData> Monsters { get; init; }

    /// <summary>Weights of abilities at a level-up; 0 takes one out. Abilities that aren't in the list have 1.</summary>
    public IReadOnlyList<AbilityProbability> AbilityProbabilities { get; init; } = [];
    public IReadOnlyList<AngelData> AngelsData { get; init; } = [];
    public IReadOnlyList<AbilityProbability> DemonsData { get; init; } = [];

    [JsonIgnore]
    public IReadOnlyDictionary<LuckyWheelType, LuckyWheelItemData[]> LuckyWheelItemsByType =>
        _wheels ??= _wheelItems.GroupBy(item => item.Wheel).ToDictionary(items => items.Key, items => items.ToArray());
}

/// <summary>Keeps the definitions of the chapter in which a run began.</summary>
public sealed record BattleData(ChapterData ChapterData);

/// <summary>An ability that the angel may offer.</summary>
[SheetPageRef("Angel", PerChapter = true)]
public sealed class AngelData : AbilityProbability
{
    /// <summary>1 for the last place of the offer, 0 for the others.</summary>
    [JsonProperty("_slotId")]
    [SheetColumnName("Slot Id")]
    public int SlotId { get; init; }
}

/// <summary>
/// The kind of a stage, which stands for a visitor: Angel for the angel, Normal for the engineer, MiniBoss for the demon and FinalBoss for
/// the fortune teller. The others aren't used.
/// </summary>
public enum StageType { Start, Normal, Arena, Angel, MiniBoss, FinalBoss }

public sealed record BattleStageData(StageData StageData);

/// <summary>Number and kind of a stage. Each visit of an angel, demon, engineer or fortune teller counts as one stage of the run.</summary>
[SheetPageRef("Chapter", PerChapter = true)]
public readonly record struct StageData(
    [property: SheetColumnName("Этап")] int ID, [property: SheetColumnName("Тип этапа")] StageType StageType)
{
    [JsonProperty("levelNameToProbProbWeight")]
    [SheetColumnName("Уровни")]
    [NewIfEmpty]
    public IReadOnlyDictionary<string, float> LevelNameToProbWeight { get => field ?? ReadOnlyDictionary<string, float>.Empty; init; }
}
