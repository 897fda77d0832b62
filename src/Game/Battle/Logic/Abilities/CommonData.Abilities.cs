using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Effects;
using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    private IReadOnlyList<AbilityData>? _abilities;

    [JsonProperty("commonAbilities")]
    public required IReadOnlyList<AbilityCommonData> AllAbilities { get; init; }

    [JsonProperty("effects")]
    public required IReadOnlyList<AbilityEffectData> CommonAbilitiesEffects { get; init; }

    /// <summary>All abilities, each with its effects from <see cref="CommonAbilitiesEffects"/>.</summary>
    [JsonIgnore]
    public IReadOnlyList<AbilityData> Abilities => _abilities ??= JoinAbilities();

    private IReadOnlyList<AbilityData> JoinAbilities()
    {
        var effects = CommonAbilitiesEffects.ToLookup(row => row.AbilityId);
        return [.. AllAbilities.Select(ability => new AbilityData(ability, [.. effects[ability.ID]]))];
    }
}
