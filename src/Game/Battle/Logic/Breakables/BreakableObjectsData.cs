using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.Breakables;

/// <summary>A crate, an urn, a barrel: how it breaks, and what it gives.</summary>
[SheetPageRef("ItemsData")]
public sealed class BreakableObjectsData : Entity
{
    [JsonProperty("dropLoot")]
    [SheetColumnName("Лут")]
    private readonly Dictionary<string, string> _dropLoot = [];

    /// <summary>Name of the template from which the object is made.</summary>
    public required string PrefabID { get; init; }

    [JsonProperty("expierence")]
    [SheetColumnName("Опыт")]
    public float Experience { get; init; }
    [SheetColumnName("Золото")] public long Gold { get; init; }
    [SheetColumnName("Кристаллы")] public long Crystals { get; init; }
    [SheetColumnName("Души")] public int Souls { get; init; }
    [SheetColumnName("Аметисты")] public long Amethysts { get; init; }

    /// <summary>Seconds until a broken object is back.</summary>
    [SheetColumnName("КД")]
    public long CoolDown { get; init; }

    /// <summary>Number of hits that the object takes, whatever their damage.</summary>
    [SheetColumnName("HP")]
    public long Hp { get; init; }

    /// <summary>Whether the hero can walk into the object, which counts as a hit. Otherwise the object stands in his way.</summary>
    public bool CanBeStomped { get; init; }
    public bool IsExplosive { get; init; }
    public long ExplosionDamage { get; init; }
    public float ExplosionRadius { get; init; }

    [JsonIgnore]
    public CurrencyAmounts Currencies => field ??= new()
    {
        [CurrencyType.Hard] = Gold,
        [CurrencyType.Soft] = Crystals,
        [CurrencyType.HeroProgress] = Souls,
        [CurrencyType.Amethyst] = Amethysts,
    };

    [JsonIgnore]
    public IReadOnlyDictionary<string, LootInfo> DropLoot =>
        field ??= _dropLoot.ToDictionary(item => item.Key, item => LootInfo.Parse(item.Value));
}

public sealed class BreakableObjectsDataContainer : IDefinition
{
    public required EntityLookup<BreakableObjectsData> ItemsDataMap { get; init; }
}
