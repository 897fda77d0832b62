using Embermoor.Battle.Logic.Effects;
using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.Abilities;

public enum AbilityTarget { Player, Enemies, Pets }

[SheetPageRef("All_Abilities")]
public sealed class AbilityCommonData : Entity
{
    /// <summary>The id of the first chapter that offers the ability.</summary>
    [JsonProperty("open_chapter_id")]
    [SheetColumnName("Open chapter")]
    public string OpenChapterId { get; init; } = "";

    /// <summary>How many times the hero may hold the ability; 0 for no limit.</summary>
    [JsonProperty("stackable")]
    [SheetColumnName("Stackable")]
    public int StackCount { get; init; }
    public AbilityTarget Target { get; init; }

    /// <summary>Whether the ability is never offered.</summary>
    [JsonProperty("hidden")]
    [SheetColumnName("Hidden")]
    public bool IsHidden { get; init; }
    public string Name { get; init; } = "";

    /// <summary>
    /// Not read by the game: the kinds of an ability's effects decide whether they act again when a saved run is restored.
    /// </summary>
    [JsonProperty("custo_restore")]
    public bool CustomRestore { get; init; }
}

/// <summary>An ability's definition with those of its effects.</summary>
public sealed record AbilityData(AbilityCommonData CommonData, IReadOnlyList<AbilityEffectData> EffectsData)
{
    public string ID => CommonData.ID;
    public string Name => CommonData.Name;
    public int StackCount => CommonData.StackCount;
    public AbilityTarget Target => CommonData.Target;
    public bool IsHidden => CommonData.IsHidden;

    public bool OpensOnChapter(string chapterId) => CommonData.OpenChapterId == chapterId;
}

/// <summary>An ability with its effects. A new object is created each time that the hero gains one.</summary>
public sealed class Ability(AbilityData data)
{
    public AbilityData Data => data;

    /// <summary>The ability's effects, one of each kind.</summary>
    public IReadOnlyList<Effect> Effects { get; } = [.. data.EffectsData.DistinctBy(row => row.Kind).Select(EffectBuilder.CreateInstance)];
}
