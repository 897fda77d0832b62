using Embermoor.Engine;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;

namespace Game.Tests.Meta.Shop;

/// <summary>The rules with a scripted store and scripted adverts.</summary>
internal sealed class ShopRig : IDisposable
{
    public ShopRig(string definitions = "{}")
    {
        Core = new HeadlessCore(definitions);
        Host = new HeadlessHost();
        Start();
    }

    public HeadlessCore Core { get; }
    public HeadlessHost Host { get; }
    public ShopManager Shop => Core.Get<ShopManager>();

    /// <summary>Gives something by its reward id, and saves.</summary>
    public void Give(string id, long count)
    {
        var reward = RewardItems.CreateRewardItems(Core.Get<ItemsManager>(), id, (int)count);
        Core.Get<RewardsManager>().ApplyReward(reward, "test", RewardAcquiringSource.Free);
        Core.Save();
    }

    /// <summary>Nothing is saved first.</summary>
    public void KillAndRestart(TimeSpan after = default)
    {
        Core.Reopen(after);
        Start();
    }

    /// <summary>All that the player owns, by reward id or by the name of a right. Goods of a new kind are added here.</summary>
    public Dictionary<string, long> CountOwned()
    {
        var (inventory, heroes, skins) = (Core.Get<InventoryManager>(), Core.Get<HeroesManager>(), Core.Get<HeroesSkinsManager>());
        var potions = Core.Get<ConsumablesStateManager>();
        IEnumerable<(string Id, long Count)> owned =
        [
            .. RewardItems.CurrencyIds.Select(money => (money.Key, Core.Get<CurrencyManager>().GetCurrencyAmount(money.Value))),
            .. RewardItems.ChestKeyIds.Select(key => (key.Key, (long)Shop.GetChestKeyAmount(key.Value))),
            .. inventory.GetEquipment().Select(piece => (piece.State.ID, 1L)),
            .. inventory.GetMaterials().Select(stack => (stack.State.ID, (long)stack.State.Quantity)),
            .. Core.Get<AlchemyStateManager>().MaterialsInfo.Select(herb => (herb.Data.ID, (long)herb.State.Quantity)),
            .. potions.GetEquippedItemInfosList().Concat(potions.GetUnEquippedItemInfosList()).Select(potion => (potion.Data.ID, 1L)),
            .. heroes.GetHeroesId().Where(id => heroes.GetHeroState(id)!.IsBought).Select(id => (id, 1L)),
            .. skins.GetSkinsId().Where(skins.IsBought).Select(id => (id, 1L)),
            (nameof(NoAdsStoreEntity), Core.Get<NoAdsManager>().IsBoughtInApp() ? 1 : 0),
            (nameof(SubscriptionData), Core.Get<SubscriptionStateManager>().HasSubscription ? 1 : 0),
            (nameof(BattlePassStoreEntity), Core.Get<BattlePassManager>().HasBoughtBattlePass ? 1 : 0),
        ];
        return owned.AggregateBy(each => each.Id, 0L, (sum, each) => sum + each.Count).ToDictionary();
    }

    /// <summary>What has come or gone since an earlier <see cref="CountOwned"/>.</summary>
    public Dictionary<string, long> ChangesSince(Dictionary<string, long> before)
    {
        var now = CountOwned();
        return now.Keys.Union(before.Keys).Select(id => KeyValuePair.Create(id, now.GetValueOrDefault(id) - before.GetValueOrDefault(id)))
            .Where(change => change.Value != 0).ToDictionary();
    }

    public void Dispose()
    {
        Host.Dispose();
        Core.Dispose();
    }

    private void Start()
    {
        Core.StartServices(Host);
        Core.Pass(TimeSpan.Zero);
        Host.RunFrames(3);
    }
}
