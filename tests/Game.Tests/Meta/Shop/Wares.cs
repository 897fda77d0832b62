using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Packs;

namespace Game.Tests.Meta.Shop;

internal enum Payment { Free, Advert, Wallet, Store }

/// <summary>One way to buy one product.</summary>
/// <param name="Holds">The ids that may come, and <paramref name="Units"/> how many in all.</param>
internal sealed record Ware(string Name, Payment Payment, IEnumerable<string> Holds, long Units, Action<ShopRig> Buy)
{
    public (string Id, long Amount) Price { get; init; } = (RewardItems.HardKey, 0);
    public Action<ShopRig>? Prepare { get; init; }
}

/// <summary>Everything that the definitions sell. A new product joins by itself; a new kind of product needs a case.</summary>
internal static class Wares
{
    private const string ThirdPiece = "crossbow_rare";

    public static List<Ware> All(ShopRig rig) =>
    [
        .. rig.Shop.ChestPackSystem.Packs.Values.SelectMany(Chest),
        .. rig.Shop.PremiumChestPackSystem.Packs.Values.SelectMany(PremiumChest),
        .. rig.Shop.CrystalPackSystem.Packs.Values.SelectMany(rows => rows).Select(Crystals),
        .. rig.Shop.SpecialPackSystem.Packs.Values.SelectMany(Box),
        .. rig.Core.Store.Catalogue.Values.Select(product => InStore(product, rig.Core)),
    ];

    private static IEnumerable<Ware> Chest(ChestPackData chest)
    {
        Ware Way(string way, Payment payment, Action<ShopRig> buy) =>
            new($"{chest.ID} {way}", payment, chest.Parameters.Keys, chest.Count, buy);

        yield return Way("for gold", Payment.Wallet, rig => rig.Shop.TryToBuyChestPackForHard(chest, null))
            with
        { Price = (RewardItems.HardKey, chest.IsSale ? chest.HardPriceSale : chest.HardPrice) };
        if (chest.Key != ChestKeyType.None)
        {
            yield return Way("for a key", Payment.Wallet, rig => rig.Shop.TryToBuyChestPackForKey(chest, null))
                with
            { Price = Keys(chest.Key, 1) };
        }

        if (chest.FreeOpenType == ChestFreeOpenType.Free)
            yield return Way("for free", Payment.Free, rig => rig.Shop.TryToBuyChestPackFree(chest, null));
        if (chest.FreeOpenType == ChestFreeOpenType.Ads)
            yield return Way("for an advert", Payment.Advert, rig => rig.Shop.TryToBuyChestPackForAds(chest, null));
        if (chest.ID == "chest_1")
        {
            yield return Way("for an extra advert", Payment.Advert,
                rig => rig.Shop.TryToBuyExtraChestForAds(chest, rig.Shop.SpecialPackSystem.GetData("iron_chest_ads"), null));
        }
    }

    private static IEnumerable<Ware> PremiumChest(PremiumChestPackData chest)
    {
        Ware Way(string way, Action<ShopRig> buy) =>
            new($"{chest.ID} {way}", Payment.Wallet, chest.Parameters.Keys, chest.Count * chest.MultipleBuysCount, buy);

        if (chest.SellType == ShopProductSellType.Hard)
        {
            yield return Way("for gold", rig => rig.Shop.TryToBuyPremiumChestPackForHard(chest, null))
                with
            { Price = (RewardItems.HardKey, chest.HardPrice) };
        }

        if (chest.Key != ChestKeyType.None)
        {
            yield return Way("for keys", rig => rig.Shop.TryToBuyPremiumChestPackForKey(chest, null))
                with
            { Price = Keys(chest.Key, chest.MultipleBuysCount) };
        }
    }

    private static Ware Crystals(CrystalPackData pack) => new(
        pack.ID, pack.OpenType == CrystalOpenType.Hard ? Payment.Wallet : Payment.Free, [RewardItems.SoftKey], pack.BaseSoftReward,
        rig => rig.Shop.TryToBuyCrystalPack(pack, null))
    { Price = (RewardItems.HardKey, pack.HardPrice) };

    private static IEnumerable<Ware> Box(SpecialPack pack)
    {
        var holds = pack.Boxes.Values.SelectMany(box => box.AllItems).Select(item => item.Item).ToList();
        var units = pack.Boxes.Values.First().AllItems.Sum(item => item.Amount);
        // A pack with empty boxes only counts the iron chest's adverts.
        if (units == 0)
            yield break;

        if (pack.Data.OpenType == ChestFreeOpenType.Free)
        {
            yield return new($"{pack.Data.ID} for free", Payment.Free, holds, units,
                rig => rig.Shop.TryToBuySpecialPackForFree(pack, null));
        }

        if (pack.Data.OpenType == ChestFreeOpenType.Ads)
        {
            yield return new($"{pack.Data.ID} for an advert", Payment.Advert, holds, units,
                rig => rig.Shop.TryToBuySpecialPackForAds(pack, null));
        }

        yield return new($"{pack.Data.ID} for gold", Payment.Wallet, holds, units, rig => rig.Shop.TryToBuySpecialPackForHard(pack, null))
        {
            Prepare = rig => rig.Shop.IncreaseSpecialPackOpenCount(pack),
            Price = (RewardItems.HardKey, pack.Cost.GetCost(Math.Min(1, pack.Data.MaxOpen - 1))),
        };
    }

    private static Ware InStore(StoreEntity product, HeadlessCore core)
    {
        var (items, subscription) = (core.Get<ItemsManager>(), core.Get<SubscriptionStateManager>().CommonData);

        Ware Sold(IEnumerable<string> holds, long units, Action<ShopRig> buy) => new(product.ID, Payment.Store, holds, units, buy);

        return product switch
        {
            CoinPackData coins => Sold(
                [RewardItems.HardKey], coins.CoinReward + coins.FirstBuyAdditionalReward, rig => rig.Shop.TryToBuyCoinPack(coins, null)),
            PremiumChestPackData chest => Sold(
                chest.Parameters.Keys, chest.Count * chest.MultipleBuysCount, rig => rig.Shop.TryToBuyPremiumChestPackForReal(chest, null)),
            OfferPackData offer => Sold(
                offer.Parameters.Keys.SelectMany(id => items.RandomItemsData.TryGetValue(id, out var set) ? set.Items.Keys : [id]),
                offer.Parameters.Values.Sum(), rig => rig.Shop.TryToBuyOfferPack(offer, null)),
            MergeOfferStoreEntity merge => Sold([ThirdPiece], 1,
                rig => rig.Shop.TryToBuyMergePack(merge, rig.Shop.GetReward(ThirdPiece), null)),
            HeroPriceData => Sold([product.ID], 1, rig => rig.Core.Get<HeroesManager>().TryToBuyHero(product.ID)),
            SkinData skin => Sold([skin.ID], 1, rig => rig.Core.Get<HeroesSkinsManager>().BuySkin(skin.ID))
                with
            { Prepare = rig => rig.Core.Get<HeroesManager>().ApplyReward([skin.TargetHeroId]) },
            NoAdsStoreEntity => Sold([nameof(NoAdsStoreEntity)], 1, rig => rig.Core.Get<NoAdsManager>().BuyNoAdsInAppPurchase(product.ID)),
            SubscriptionData plan => Sold(
                [nameof(SubscriptionData), .. subscription.InstantReward.Keys], 1 + subscription.InstantReward.Values.Sum(),
                rig => rig.Core.Get<SubscriptionStateManager>().Buy(plan)),
            BattlePassStoreEntity =>
                Sold([nameof(BattlePassStoreEntity)], 1, rig => rig.Core.Get<BattlePassManager>().BuyPremiumById(product.ID)),
            _ => throw new NotSupportedException($"Say here how a {product.GetType().Name} is bought, and what it gives."),
        };
    }

    private static (string, long) Keys(ChestKeyType key, int count) => (RewardItems.ChestKeyIds.Single(id => id.Value == key).Key, count);
}
