using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;
using Newtonsoft.Json;

namespace Embermoor.Meta.Heroes;

public sealed class HeroesData : IDefinition
{
    private Dictionary<string, List<HeroProgressData>>? _progressById;
    private Dictionary<int, HeroesProgressData>? _progressByLevel;

    public required EntityLookup<HeroStatsData> HeroStats { get; init; }
    public required EntityLookup<HeroPriceData> PriceData { get; init; }
    public required HeroesDefaultsData DefaultData { get; init; }
    public required IReadOnlyList<HeroProgressData> HeroProgress { get; init; }
    public required IReadOnlyList<HeroesProgressData> HeroesProgress { get; init; }

    /// <summary>Hero id → the bonuses of the hero's levels.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<string, List<HeroProgressData>> HeroProgressById =>
        _progressById ??= HeroProgress.GroupBy(effect => effect.ID).ToDictionary(effects => effects.Key, effects => effects.ToList());

    [JsonIgnore]
    public IReadOnlyDictionary<int, HeroesProgressData> ProgressDataByLevel =>
        _progressByLevel ??= HeroesProgress.ToDictionary(row => row.Level);
}

[SheetPageRef("HeroesDefaults")]
public sealed class HeroesDefaultsData
{
    /// <summary>The id of the hero that a new player has, such as "warden".</summary>
    public required string DefaultHero { get; init; }
}

[SheetPageRef("HeroesStats")]
public sealed class HeroStatsData : Entity
{
    [SheetColumnName("Name_Hero")]
    public required string Name { get; init; }

    [JsonProperty("description")]
    public string DescriptionKey { get; init; } = "";

    /// <summary>The id of the ability that this hero has at the start of every run.</summary>
    public string DefaultAbility { get; init; } = "";

    [SheetColumnName("Default Skin")] public required string DefaultSkin { get; init; }
    public required IReadOnlyDictionary<Stat, float> Stats { get; init; }

    /// <summary>What a new player with this hero wears: item id → level.</summary>
    public IReadOnlyDictionary<string, int> Equipments { get; init; } = new Dictionary<string, int>();

    public string FrameType { get; init; } = "";

    [JsonIgnore]
    public float MaxHp => (int)Stats.GetValueOrDefault(Stat.HP);
}

/// <summary>
/// How the player gets a hero: for free, by reaching a stage or a hero level, or for crystals (Soft), gold (Hard) or real money.
/// </summary>
public enum HeroPriceKind { Unknown, Free, ChapterProgress, Soft, Hard, RealCurrency, LevelProgress }

/// <summary>The price of a hero, or the condition for getting him. Its id is the hero's id.</summary>
[SheetPageRef("Prices")]
public sealed class HeroPriceData : StoreEntity
{
    public HeroPriceKind PriceKind { get; init; }
    public int InGameCurrencyPrice { get; init; }
    public string OpeningChapter { get; init; } = "";
    public int OpeningStage { get; init; }
    public int OpeningLevel { get; init; }

    public override bool IsLasting => true;
    public override string TitleKey => $"hero_{ID}";
    public override string PictureName => $"portrait-{ID}";
}

/// <summary>One level, the same for all heroes: what it costs to reach and what it adds.</summary>
[SheetPageRef("CommonProgress")]
public sealed class HeroesProgressData
{
    public int Level { get; init; }
    [SheetColumnName("SoftPrice")] public int SoftCurrencyPrice { get; init; }
    public int ProgressCurrencyPrice { get; init; }
    public int Hp { get; init; }
    [SheetColumnName("ElementalDamage")] public int Damage { get; init; }
}
