using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.Enemies;

/// <summary>What one kind of enemy is worth in one chapter: its strength and what it drops.</summary>
public sealed class MonsterStageData : Entity, ILootTable
{
    private static readonly IReadOnlyDictionary<string, int> NoItems = new Dictionary<string, int>();

    [JsonProperty("dropLoot")]
    private readonly Dictionary<string, string> _dropLoot = [];

    private IReadOnlyDictionary<string, LootInfo>? _parsedLoot;

    public float MaxHP { get; init; }
    public float CollisionDamage { get; init; }
    public float ProjectileDamage { get; init; }

    [JsonProperty("expierence")]
    public float Experience { get; init; }
    public long Gold { get; init; }
    public float Crystals { get; init; }
    public IReadOnlyDictionary<int, float> HealChance { get; init; } = new Dictionary<int, float>();
    public int Souls { get; init; }
    public long Amethysts { get; init; }
    public long Festival { get; init; }
    public long HomewardBone { get; init; }
    public long RecurringEvent { get; init; }
    public long BloodEssence { get; init; }

    [JsonIgnore]
    public IReadOnlyDictionary<string, LootInfo> DropLoot =>
        _parsedLoot ??= _dropLoot.ToDictionary(item => item.Key, item => LootInfo.Parse(item.Value));

    /// <summary>Nothing is certain: see <see cref="DropLoot"/>.</summary>
    [JsonIgnore]
    IReadOnlyDictionary<string, int> ILoot.LootObjects => NoItems;
}
