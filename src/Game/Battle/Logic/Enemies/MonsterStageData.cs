using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.Enemies;

/// <summary>The strength and loot of one kind of enemy in one chapter.</summary>
[SheetPageRef("Chapter_Monsters", PerChapter = true)]
[SheetColumnName("ID", Member = nameof(ID))]
public sealed class MonsterStageData : Entity, ILootTable
{
    private static readonly IReadOnlyDictionary<string, int> NoItems = new Dictionary<string, int>();

    [JsonProperty("dropLoot")]
    [SheetColumnName("Лут")]
    private readonly Dictionary<string, string> _dropLoot = [];

    private IReadOnlyDictionary<string, LootInfo>? _parsedLoot;

    [SheetColumnName("Max. HP")] public float MaxHP { get; init; }
    [SheetColumnName("Урон: коллизия")] public float CollisionDamage { get; init; }
    [SheetColumnName("Урон: снаряд")] public float ProjectileDamage { get; init; }

    [JsonProperty("expierence")]
    [SheetColumnName("Опыт")]
    public float Experience { get; init; }
    [SheetColumnName("Золото")] public long Gold { get; init; }
    [SheetColumnName("Кристалы")] public float Crystals { get; init; }
    [SheetColumnName("Лечебное сердце")] public IReadOnlyDictionary<int, float> HealChance { get; init; } = new Dictionary<int, float>();
    [SheetColumnName("Души")] public int Souls { get; init; }
    [SheetColumnName("Аметисты")] public long Amethysts { get; init; }
    [SheetColumnName("Фестиваль")] public long Festival { get; init; }
    [SheetColumnName("Косточка возвращения")] public long HomewardBone { get; init; }
    [SheetColumnName("Чередующееся событие")] public long RecurringEvent { get; init; }
    [SheetColumnName("Эссенция крови")] public long BloodEssence { get; init; }

    [JsonIgnore]
    public CurrencyAmounts Currencies => field ??= new()
    {
        [CurrencyType.Hard] = Gold,
        [CurrencyType.Soft] = Crystals,
        [CurrencyType.HeroProgress] = Souls,
        [CurrencyType.Amethyst] = Amethysts,
        [CurrencyType.FestivalCurrency] = Festival,
        [CurrencyType.HomewardBone] = HomewardBone,
        [CurrencyType.RecurringCurrency] = RecurringEvent,
        [CurrencyType.BloodEssence] = BloodEssence,
    };

    [JsonIgnore]
    public IReadOnlyDictionary<string, LootInfo> DropLoot =>
        _parsedLoot ??= _dropLoot.ToDictionary(item => item.Key, item => LootInfo.Parse(item.Value));

    /// <summary>Always empty, because enemies have no certain items. The random ones are in <see cref="DropLoot"/>.</summary>
    [JsonIgnore]
    IReadOnlyDictionary<string, int> ILoot.LootObjects => NoItems;
}
