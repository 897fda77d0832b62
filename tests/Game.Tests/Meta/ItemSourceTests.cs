using Embermoor.Core.Balance;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Newtonsoft.Json.Linq;

namespace Game.Tests.Meta;

/// <summary>Everything that the definitions describe can be had without marks, and every currency buys something.</summary>
public class ItemSourceTests
{
    private static readonly string Document = File.ReadAllText(Path.Combine(Folders.Content, "definitions.json"));
    private static readonly JToken Tables = JObject.Parse(Document)["container"]!;
    private static readonly CommonData Common = DefinitionsReader.Read(Document).Container.OfType<CommonData>().Single();

    /// <summary>Where items are handed out: as the keys of a record, or as a text.</summary>
    private static readonly string[] ItemSources =
    [
        "$..dropLoot", "$..chestPacks[*].parameters", "$..premiumChestPacks[*].parameters", "$..specialBoxItems[*].item",
        "$..regularDays[*].rewards", "$..rewards[*].reward", "$..rewardItemName",
    ];

    /// <summary>For each currency an amount that the player earns, and a price that he pays with it.</summary>
    private static readonly Dictionary<CurrencyType, (string Source, string Use)> Currencies = new()
    {
        [CurrencyType.Soft] = ("$..monsters[*].crystals", "$..equipmentProgression[*].soft_price"),
        [CurrencyType.Hard] = ("$..chapterById..gold", "$..chestPacks[*].hard_price"),
        [CurrencyType.HeroProgress] = ("$..chapterById..souls", "$..heroesProgress[*].progressCurrencyPrice"),
        [CurrencyType.Amethyst] = ("$..chapterById..amethysts", "$..mercenariesData[*].CurrencyCost.Amethyst"),
        [CurrencyType.BloodEssence] = ("$..chapterById..bloodEssence", "$..altarUpgradeData[*].cost"),
        [CurrencyType.HomewardBone] = ("$..chapterById..homewardBone", "$..teleportCostData[*].cost"),
        [CurrencyType.FestivalCurrency] = ("$[?(@.pinataMiniGameData)].challenges[*].reward", "$..rewardData[*].exchangeCost"),
        [CurrencyType.RecurringCurrency] = ("$[?(@.exchangeData)].challenges[*].reward", "$..exchangeData[*].exchangeCost"),
    };

    [Fact]
    public void Every_item_can_be_had()
    {
        IEnumerable<IInventoryItemData> items =
            [.. Common.Equipment, .. Common.Materials, .. Common.Consumables, .. Common.AlchemyRecipesData, .. Common.AlchemyMaterialsData];

        Assert.Empty(items.Select(item => item.ID).Except(Reach(ItemSources)));
    }

    [Fact]
    public void Monsters_alone_give_every_piece_card_and_potion()
    {
        IEnumerable<IInventoryItemData> items =
            [.. Common.Equipment.Where(item => item.Kind != EquipmentType.Quest), .. Common.Consumables];

        Assert.Empty(items.Select(item => item.ID).Except(Reach("$..chapterById..dropLoot")));
    }

    [Fact]
    public void Every_currency_is_earned_and_spent()
    {
        Assert.All(Enum.GetValues<CurrencyType>(), type =>
        {
            var (source, use) = Currencies[type];
            Assert.True(HasAmount(source), $"nothing pays {type}");
            Assert.True(HasAmount(use), $"nothing costs {type}");
        });

        static bool HasAmount(string path) => Tables.SelectTokens(path).Any(amount => (double)amount > 0);
    }

    [Fact]
    public void Energy_and_free_resurrections_are_never_given()
    {
        Assert.DoesNotContain($"\"{RewardItems.EnergyKey}\"", Document);
        Assert.DoesNotContain($"\"{RewardItems.FreeResurrectionKey}\"", Document);
    }

    /// <summary>What these sources give, with all that random sets, fusion and the cards' tiers make of it.</summary>
    private static HashSet<string> Reach(params string[] sources)
    {
        var reached = sources.SelectMany(Tables.SelectTokens)
            .SelectMany(token => token is JObject record ? record.Properties().Select(entry => entry.Name) : [(string)token!])
            .Append(EquipmentManager.DefaultWeapon).ToHashSet();
        var steps = Common.RandomItems.SelectMany(set => set.Items.Keys, (set, item) => (From: set.ID, To: item))
            .Concat(Common.Fusion.Select(row => (row.From, row.To)))
            .Concat(Common.Equipment.Where(card => card.Kind == EquipmentType.Taro).Select(card => ($"{card.Name}_common", card.ID)))
            .ToLookup(step => step.Item1, step => step.Item2);

        for (var open = new Queue<string>(reached); open.TryDequeue(out var id);)
        {
            foreach (var next in steps[id].Where(reached.Add))
                open.Enqueue(next);
        }

        return reached;
    }
}
