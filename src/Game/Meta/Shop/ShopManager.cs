/*
 * Sets the shop up, keeps its saved times within limits and lets go of the store at the end.
 * OnSetup subscribes to the store and builds one system for each kind of pack from the
 * definitions, leaving out packs with unknown rewards. The sales, the purchases and the list of
 * store products all read those systems, so OnSetup has to run before any of them.
 */
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Meta.Talents;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Shop;

/// <summary>
/// Carries out every purchase of the shop. Each is saved as one with its payment and with whatever its callback changes.
/// A callback gets null for the reward when nothing was bought.
/// </summary>
public sealed partial class ShopManager(
    IStateProvider state, ILog log, EventManager eventManager, IapDataContainer products, SpecialPacksDataContainer packs, TimeTool time,
    RandomSource random, IIapManager store, CurrencyManager currencies, IRewardGiver rewards, TalentManager talents, NoAdsManager noAds,
    LazyDependency<ICurrentRun> run, LazyDependency<HeroesManager> heroes, LazyDependency<HeroesSkinsManager> skins,
    LazyDependency<BattlePassManager> battlePass, LazyDependency<SubscriptionStateManager> subscription,
    LazyDependency<IRewardedAdverts> adverts)
    : StateManager<ShopState>(state, log, eventManager), ITickable, IWaiting, IProductSource
{
    /// <summary>
    /// Null until OnSetup has run, like the systems below; the null! only quiets the compiler.
    /// </summary>
    public ChestPackSystem ChestPackSystem { get; private set; } = null!;
    public PremiumChestPackSystem PremiumChestPackSystem { get; private set; } = null!;
    public CoinPackSystem CoinPackSystem { get; private set; } = null!;
    public CrystalPackSystem CrystalPackSystem { get; private set; } = null!;
    public SpecialPackSystem SpecialPackSystem { get; private set; } = null!;
    public OfferPackSystem OfferPackSystem { get; private set; } = null!;
    public SubscriptionSystem SubscriptionSystem { get; private set; } = null!;

    /// <summary>
    /// This setter and the one below write straight to the state and don't call Save themselves.
    /// </summary>
    public bool IsChestsOnceAvailable { set => _state.IsChestsOnceAvailable = value; }
    public bool IsDailyQuestOnceAvailable { get => _state.IsDailyQuestOnceAvailable; set => _state.IsDailyQuestOnceAvailable = value; }

    /// <summary>
    /// The catalogue of the reward giver, so packs are checked against the same items from which
    /// rewards are made.
    /// </summary>
    private IItemCatalogue Items => rewards.Items;
    /// <summary>
    /// In milliseconds, and read anew at each use, so two uses in one method can differ.
    /// </summary>
    private long Now => time.GetTimestamp().Value;

    public RewardItems GetReward(string rewardId) => RewardItems.CreateRewardItems(Items, rewardId, 1);

    /// <summary>
    /// Runs the saved times of chests, crystal packs, offers and special packs through time.Limit.
    /// </summary>
    public void LimitWaits()
    {
        // Chests with no saved time are skipped, so none is made up for them. The limit needs each
        // chest's own wait, so the loop goes over the definitions, and a saved time whose chest is
        // no longer defined stays as it is.
        foreach (var chest in ChestPackSystem.Packs.Values.Where(chest => _state.OpeningTime.ContainsKey(chest.ID)))
            SetTimeToOpen(chest.ID, time.Limit(GetTimeToOpen(chest.ID), ConvertPackTimeToMillisecond(chest)));

        // The timers here and below are objects changed in place, so nothing has to be written
        // back to the dictionaries.
        foreach (var stock in _state.CrystalPacTimerkData.Values)
            stock.Time = time.Limit(stock.Time);

        foreach (var timer in _state.OfferPackTimerData.Values)
            timer.StartTime = time.Limit(timer.StartTime);

        _state.SpecialPackTimer.Time = time.Limit(_state.SpecialPackTimer.Time);
    }

    public override void Dispose()
    {
        // OnFirstPrices may have removed itself already; removing a handler that isn't there does
        // nothing.
        store.OnPricesUpdated -= OnFirstPrices;
        store.OnPostponedPurchase -= ApplyPostponedPurchaseReward;
    }

    protected override void CreateNewState() => _state = new ShopState();

    protected override void OnSetup()
    {
        // The handler unsubscribes itself on its first call, which is why OnPricesUpdated is
        // raised only once.
        store.OnPricesUpdated += OnFirstPrices;
        store.OnPostponedPurchase += ApplyPostponedPurchaseReward;

        var (heroIds, skinIds) = (heroes.Value!.GetHeroesId(), skins.Value!.GetSkinsId());
        CoinPackSystem = new CoinPackSystem(products.CoinPacks);
        CrystalPackSystem = new CrystalPackSystem(packs.CrystalPacks, talents, run.Value!);
        // Packs are filtered before the system is built, so an unsold chest is missing from Packs
        // and from whatever reads it, such as LimitWaits.
        ChestPackSystem = new ChestPackSystem(packs.ChestPacks.Where(HoldsKnownItems), random, Items);
        PremiumChestPackSystem = new PremiumChestPackSystem(products.PremiumChestPacks.Where(HoldsKnownItems), random, Items);
        SpecialPackSystem = new SpecialPackSystem(packs.SpecialPacks.Values.Where(HoldsKnownItems), random, Items);
        // An offer can hold heroes and skins, which are no items. Their ids are taken out first:
        // of a hero, a skin and a sword, only the sword is checked against the catalogue.
        OfferPackSystem = new OfferPackSystem(
            products.OfferPacks.Where(offer => AreKnown(offer.ID, offer.Parameters.Keys.Except(heroIds).Except(skinIds))),
            Items, heroIds, skinIds);
        // The plans share one instant reward, so a single unknown id in it takes all of them off
        // sale, with an error for each plan.
        var instantReward = products.SubscriptionCommonData.InstantReward;
        SubscriptionSystem = new SubscriptionSystem(
            products.Subscriptions.Where(plan => AreKnown(plan.ID, instantReward.Keys)), instantReward, Items);
    }

    /// <summary>
    /// Guaranteed rewards are checked too, because an opening can grant them in place of the usual
    /// ones.
    /// </summary>
    private bool HoldsKnownItems(IChestData chest) => AreKnown(chest.ID, chest.Parameters.Keys.Concat(chest.GuaranteedRewards.Keys));

    /// <summary>
    /// Checks the items of all boxes, whichever is on offer now, so one unknown item in one box
    /// takes the whole pack off sale.
    /// </summary>
    private bool HoldsKnownItems(SpecialPack pack) =>
        AreKnown(pack.Data.ID, pack.Boxes.Values.SelectMany(box => box.AllItems).Select(item => item.Item));

    /// <summary>
    /// Whether all rewards of a pack exist. A pack with an unknown id is not sold. The build refuses such packs, but downloaded definitions
    /// aren't built.
    /// </summary>
    private bool AreKnown(string packId, IEnumerable<string> rewardIds)
    {
        // Stops at the first unknown id, so the log names only that one even if there are more. A
        // pack with no rewards passes.
        var unknown = rewardIds.FirstOrDefault(id => !RewardItems.IsKnown(Items, id));
        if (unknown != null)
            Log.LogError($"The pack '{packId}' is not sold: it holds '{unknown}', which is no item");

        return unknown == null;
    }
}
