using Embermoor.Battle.Logic.Abilities;
using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Engineer;

/// <summary>The rules for the engineer's visits: when he comes into a run, and what he offers.</summary>
[SheetPageRef("Engineer")]
public sealed class EngineerData
{
    private List<AbilityProbability>? _weighted;

    [JsonProperty("_abilitiesWithProbabilities")]
    [SheetColumnName("Abilities with probabilities")]
    private readonly Dictionary<string, float> _abilities = [];

    [JsonProperty("_stage")]
    public int Stage { get; init; }

    /// <summary>
    /// Chapter id → the first run of that chapter in which the engineer can appear; -1 for never. In chapters that are not listed, he can
    /// always appear.
    /// </summary>
    [JsonProperty("_excludedChaptersWithAttempts")]
    [SheetColumnName("Excluded Chapters")]
    public IReadOnlyDictionary<string, int> ExcludedChapters { get; init; } = new Dictionary<string, int>();

    /// <summary>How many times a day the engineer can appear.</summary>
    [JsonProperty("_appearencesAmount")]
    [SheetColumnName("Daily Apearences Amount")]
    public int AppearencesAmount { get; init; }

    [JsonProperty("_probability")]
    public float Probability { get; init; }

    [JsonProperty("_excludedLevels")]
    [SheetColumnName("Excluded Levels")]
    public IReadOnlyList<string> ExcludedLevels { get; init; } = [];

    [JsonIgnore]
    public IReadOnlyCollection<string> Abilities => _abilities.Keys;

    [JsonIgnore]
    public IReadOnlyList<AbilityProbability> AbilitiesWithProbabilities =>
        _weighted ??= [.. _abilities.Select(ability => new AbilityProbability { ID = ability.Key, Weight = ability.Value })];
}
