using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Engineer;
using Embermoor.Meta.FortuneTeller;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Talents;
using Embermoor.Meta.TarotCards;
using Embermoor.UI.Unlocks;
using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

/// <summary>What many features share. A feature adds its key here together with the record.</summary>
public sealed class CommonData : IDefinition
{
    private Dictionary<Stat, StatData>? _stats;
    private IReadOnlyList<AbilityData>? _abilities;

    public required EntityLookup<ABTestingData> AbTestingData { get; init; }
    public required IReadOnlyList<UrlData> UrlData { get; init; }
    public required IReadOnlyList<UnlockUIButtonsData> UnlockUIButtons { get; init; }

    public required EntityLookup<EquipmentData> Equipment { get; init; }
    public required IReadOnlyList<EquipmentProgressionData> EquipmentProgression { get; init; }
    public required IReadOnlyList<EquipmentUpgradeData> EquipmentUpgrade { get; init; }
    public required IReadOnlyList<FusionData> Fusion { get; init; }
    public required EntityLookup<MaterialData> Materials { get; init; }
    public required EntityLookup<RandomItemsData> RandomItems { get; init; }

    [JsonProperty("consumablesData")]
    public required EntityLookup<ConsumablesData> Consumables { get; init; }

    public required EntityLookup<AlchemyRecipesData> AlchemyRecipesData { get; init; }
    public required EntityLookup<AlchemyMaterialsData> AlchemyMaterialsData { get; init; }
    public required IReadOnlyList<TalentCommonData> Talents { get; init; }
    public required IReadOnlyList<TalentProgressionData> TalentsProgression { get; init; }
    public required IReadOnlyList<TaroUpgradeData> TaroUpgradeData { get; init; }
    public required EngineerData EngineerData { get; init; }
    public required FortuneTellerData FortuneTeller { get; init; }

    [JsonProperty("commonAbilities")]
    public required IReadOnlyList<AbilityCommonData> AllAbilities { get; init; }

    [JsonProperty("effects")]
    public required IReadOnlyList<AbilityEffectData> CommonAbilitiesEffects { get; init; }

    public required EntityLookup<ActiveEffectData> ActiveEffects { get; init; }
    public required EntityLookup<EnemyCommonData> Enemies { get; init; }
    public required IReadOnlyList<MobsTagsData> MobsTagsData { get; init; }

    [JsonProperty("stats")]
    public required IReadOnlyList<StatData> AllStats { get; init; }

    /// <summary>Each with its rows of <see cref="CommonAbilitiesEffects"/>.</summary>
    [JsonIgnore]
    public IReadOnlyList<AbilityData> Abilities => _abilities ??= JoinAbilities();

    [JsonIgnore]
    public IReadOnlyDictionary<Stat, StatData> Stats => _stats ??= AllStats.ToDictionary(data => data.Stat);

    /// <summary>The picture of a piece of equipment or a material.</summary>
    public bool TryGetItemIconKey(string itemId, [NotNullWhen(true)] out string? icon)
    {
        icon = Equipment.TryGetValue(itemId, out var equipment) ? equipment.Icon
            : Materials.TryGetValue(itemId, out var material) ? material.Icon
            : null;
        return icon != null;
    }

    /// <summary>A stat that is listed twice fails the container while it is read, not at its first use.</summary>
    [OnDeserialized]
    private void IndexStats(StreamingContext _) => _stats = AllStats?.ToDictionary(data => data.Stat);

    private IReadOnlyList<AbilityData> JoinAbilities()
    {
        var effects = CommonAbilitiesEffects.ToLookup(row => row.AbilityId);
        return [.. AllAbilities.Select(ability => new AbilityData(ability, [.. effects[ability.ID]]))];
    }
}

/// <summary>A switch that is on for some groups of players.</summary>
public sealed class ABTestingData : Entity
{
    public bool IsEnabled { get; init; }
}

/// <summary>A link that a button opens by its key.</summary>
public sealed class UrlData
{
    public required string Key { get; init; }
    public required string Value { get; init; }
}
