using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.LocalQuests;

public enum LocalQuestType { Kill, Take, Protect }

public sealed class LocalQuestsDataContainer : IDefinition
{
    public required LocalQuestsCommonData CommonData { get; init; }

    /// <summary>All quests. Each sender gives out his own in this order.</summary>
    public required EntityLookup<LocalQuestsData> QuestsData { get; init; }

    [JsonProperty("questsToProtectPlaces")]
    public required EntityLookup<LocalQuestsToProtectPlaces> ProtectPlacesMap { get; init; }
    public required EntityLookup<LocalQuestsReward> QuestsRewards { get; init; }
    public required EntityLookup<WaveSpawnerData> WaveSpawnerData { get; init; }
}

[SheetPageRef("LocalQuestCommonData")]
public sealed class LocalQuestsCommonData
{
    /// <summary>Seconds from getting a quest until the sender takes the asked items that the hero already had with him.</summary>
    public float TimeToAutoCompletingTakeQuest { get; init; }
    public long DelayBtwQuestsInSec { get; init; }
}

[SheetPageRef("LocalQuestsData")]
public sealed class LocalQuestsData : Entity
{
    public required string Sender { get; init; }

    [JsonProperty("type")]
    [SheetColumnName("Type")]
    public LocalQuestType QuestType { get; init; }

    /// <summary>
    /// What the quest asks for → how many. The keys are parts of enemy ids in a Kill quest ("ghost"), item ids in a Take quest, and ids of
    /// the attackers in a Protect quest. An enemy is only marked as a target if its whole id is a key, so those that count because
    /// their id contains another key ("small_ghost") follow with 0.
    /// </summary>
    public required IReadOnlyDictionary<string, int> Subject { get; init; }
    public string Icon { get; init; } = "";
    public int NeededLevel { get; init; }

    /// <summary>The text key of the quest's description, such as "LocalQuest_c1_hunt".</summary>
    public required string Description { get; init; }
}

/// <summary>The place of a protect quest. Its id is the quest's id.</summary>
[SheetPageRef("ProtectQuestWaveSpawners")]
public sealed class LocalQuestsToProtectPlaces : Entity
{
    /// <summary>The id of the wave spawner that sends the attackers, such as "protect_c1".</summary>
    [JsonProperty("placeToProtectId")]
    [SheetColumnName("PlaceToProtectId")]
    public required string PlaceId { get; init; }
}

/// <summary>The reward of a quest. Its id is the quest's id.</summary>
[SheetPageRef("LocalQuestsReward")]
public sealed class LocalQuestsReward : Entity
{
    [JsonProperty("expierence")]
    [SheetColumnName("Опыт")]
    public float Experience { get; init; }
    [SheetColumnName("Золото")] public long Gold { get; init; }
    [SheetColumnName("Кристалы")] public long Crystals { get; init; }

    /// <summary>Not used.</summary>
    [SheetColumnName("Лечебное сердце")] public IReadOnlyDictionary<int, float> HealChance { get; init; } = new Dictionary<int, float>();
    [SheetColumnName("Души")] public int Souls { get; init; }
    [SheetColumnName("Аметисты")] public long Amethysts { get; init; }

    [JsonIgnore]
    public CurrencyAmounts Currencies => field ??= new()
    {
        [CurrencyType.Hard] = Gold,
        [CurrencyType.Soft] = Crystals,
        [CurrencyType.HeroProgress] = Souls,
        [CurrencyType.Amethyst] = Amethysts,
    };

    /// <summary>The items that the quest gives: item id → count.</summary>
    [JsonProperty("dropLoot")]
    [SheetColumnName("Лут")]
    public IReadOnlyDictionary<string, int> Loot { get; init; } = new Dictionary<string, int>();
}

/// <summary>The settings of a wave spawner. Its id is the spawner's id.</summary>
[SheetPageRef("WaveSpawnerData")]
public sealed class WaveSpawnerData : Entity
{
    /// <summary>The order in which the spawner uses its spawn points: in turn (Normal) or at random.</summary>
    public enum WaveSpawnerType { Normal, Random }

    [JsonProperty("type")]
    [SheetColumnName("Type")]
    public WaveSpawnerType SpawnerType { get; init; }
}
