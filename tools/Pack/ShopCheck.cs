using Embermoor.Meta.Economy.Rewards;
using Newtonsoft.Json.Linq;

namespace Pack;

/// <summary>A reward skips an id that it doesn't know, so a typo in a pack would take the player's money for nothing.</summary>
internal static class ShopCheck
{
    private const string Store = "IapDataContainer", Packs = "SpecialPacksDataContainer";
    private const string Offers = "OfferDataContainer", Bubble = "AdaptiveRVDataContainer";

    private static readonly string[] ItemKeys =
        ["materials", "equipment", "consumablesData", "alchemyRecipesData", "alchemyMaterialsData", "randomItems"];

    /// <summary>Each with the file name of the rows at fault, and a sentence.</summary>
    public static IEnumerable<(string File, string Message)> FindFaults(IReadOnlyDictionary<string, JObject> containers)
    {
        var rewards = ItemKeys.SelectMany(key => Ids("CommonData", key))
            .Concat(RewardItems.CurrencyIds.Keys).Concat(typeof(RewardItems).GetFields().Where(field => field.IsLiteral).Select(field => (string)field.GetValue(null)!))
            .ToHashSet();
        var withHeroes = rewards.Concat(Ids("HeroesData", "heroStats")).Concat(Ids("SkinsCommonData", "skins")).ToHashSet();
        return
        [
            .. Check(Packs, "chestPacks", rewards, "item", "parameters", "guaranteed_rewards"),
            .. Check(Packs, "specialPacks", [.. Ids(Packs, "specialBoxes")], "box", "boxes"),
            .. Check(Packs, "specialBoxes", [.. Ids(Packs, "specialBoxPositions")], "position", "positions"),
            .. Check(Packs, "specialBoxPositions", [.. Ids(Packs, "specialBoxItems")], "box item", "items"),
            .. Check(Packs, "specialBoxItems", rewards, "item", "item"),
            .. Check(Store, "premiumChestPacks", rewards, "item", "parameters", "guaranteed_rewards", "best_items_ids"),
            .. Check(Store, "offerPacks", withHeroes, "item", "parameters"),
            .. Check(Store, "subscriptionCommonData", rewards, "item", "InstantReward", "DailyReward"),
            .. Check(Offers, "offers", [.. Ids(Store, "offerPacks")], "pack", "id"),
            .. Check(Offers, "offers", [.. Ids(Offers, "triggers")], "trigger", "triggerId"),
            .. Check(Offers, "specialOffers", [.. Ids(Offers, "offers")], "offer", "id"),
            .. Check(Offers, "conditions", [.. Ids(Offers, "offers")], "offer", "offerId"),
            .. Check(Bubble, "conditions", [.. Ids(Bubble, "poolData")], "pool", "id"),
            .. Check(Bubble, "poolData", [.. Ids(Bubble, "data")], "offer", "RvsByChance"),
        ];

        IEnumerable<JToken> Rows(string container, string key) => containers.GetValueOrDefault(container)?[key] switch
        {
            JArray rows => rows,
            { } record => [record],
            null => [],
        };

        IEnumerable<string> Ids(string container, string key) => Rows(container, key).Select(row => (string?)row["id"] ?? "");

        IEnumerable<(string, string)> Check(string container, string key, HashSet<string> known, string kind, params string[] columns) =>
            from row in Rows(container, key)
            from id in columns.SelectMany(column => NamesIn(row[column]))
            where !known.Contains(id)
            select ($"{container}.{key}.json", id == (string?)row["id"]
                ? $"there is no {kind} for '{id}'"
                : $"'{(string?)row["id"] ?? key}' holds '{id}', but there is no such {kind}");
    }

    private static IEnumerable<string> NamesIn(JToken? column) => column switch
    {
        JObject amounts => amounts.Properties().Select(entry => entry.Name),
        JArray ids => ids.Select(id => id.ToString()),
        JValue id => [id.ToString()],
        _ => [],
    };
}
