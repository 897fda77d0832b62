using System.Diagnostics.CodeAnalysis;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Statistics;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Offers;

/// <summary>Decides which offer pack is shown, and counts showings, purchases and refusals. It opens no window.</summary>
public sealed partial class OfferManager(
    IStateProvider state, ILog log, EventManager eventManager, TimeTool time, OfferDataContainer definitions, ICurrentRun run,
    BattlePassManager battlePass, StatisticsManager statistics, InventoryManager inventory, ShopManager shop, HeroesSkinsManager skins,
    IIapManager store)
    : StateManager<OfferManagerState>(state, log, eventManager), ITickable, IWaiting
{
    public IReadOnlyCollection<OfferConfig> Configs => definitions.Offers;

    /// <summary>
    /// Chooses the offer to show at this moment, and counts it as shown. The first offer with high priority wins, or else the last one that
    /// is due. An offer that the player can't pay waits until he can.
    /// </summary>
    public bool CanShowAnyOffer(OfferTriggers triggerAction, [NotNullWhen(true)] out string? offerId)
    {
        var now = time.GetTimestamp();
        var isPauseOver = _state.LastOfferShowingTime.Value == 0
            || now > _state.LastOfferShowingTime + Timestamp.FromSeconds(definitions.CommonData.OfferShowingCooldown);
        offerId = null;
        foreach (var conditions in definitions.Conditions)
        {
            if (!TryGetOfferConfig(conditions.Key, out var config) || !IsDue(config, triggerAction, now)
                || !(isPauseOver || config.HighPriority) || !CheckOfferConditions(conditions))
            {
                continue;
            }

            offerId = config.ID;
            if (config.HighPriority)
                break;
        }

        if (offerId == null)
            return false;

        ActivateOffer(offerId);
        ShowIcon(offerId);
        _state.LastOfferShowingTime = now;
        return true;
    }

    /// <summary>
    /// Whether the offer is on sale in the shop. If the offer is a <see cref="SpecialOfferConfig.QuietOffer"/> or has a condition about a
    /// purchase, each call that returns true counts as a showing.
    /// </summary>
    public bool CanShowOfferInShop(string offerId)
    {
        if (!TryGetSpecialOfferConfig(offerId, out var special) || special.OnlyNow || !IsInDateWindow(offerId)
            || Find(offerId) is not { } offer)
        {
            return false;
        }

        var conditions = definitions.Conditions[offerId];
        if (!conditions.Any())
            return offer.IsShowing;

        if (!CheckOfferConditions(conditions))
            offer.IsShowing = false;
        else if ((special.QuietOffer && definitions.Offers[offerId].IsActive) || conditions.Any(IsAboutPurchase))
            ActivateOffer(offerId);

        return offer.IsShowing;
    }

    /// <param name="availableLimit">The purchases that are left.</param>
    public bool IsLimitedToBuy(string offerId, out int availableLimit)
    {
        var limit = TryGetOfferConfig(offerId, out var config) ? config.BuyLimit : 0;
        availableLimit = Math.Max(0, limit - (Find(offerId)?.BuyCount ?? 0));
        return limit > 0;
    }

    /// <summary>Whether the offer can't be bought any more: it has reached its limit, or it contains a hero that the player owns.</summary>
    public bool IsSoldOut(string offerId) => (IsLimitedToBuy(offerId, out var left) && left < 1)
        || (shop.OfferPackSystem.TryGetData(offerId, out var pack) && !shop.IsEnableOffer(pack, checkTime: false, checkPurchaseCount: false));

    public bool TryGetOfferConfig(string offerId, [NotNullWhen(true)] out OfferConfig? config) =>
        definitions.Offers.TryGetValue(offerId, out config);

    public bool TryGetSpecialOfferConfig(string offerId, [NotNullWhen(true)] out SpecialOfferConfig? config) =>
        definitions.SpecialOffers.TryGetValue(offerId, out config);

    public bool IsSpecialOffer(string offerId) => definitions.SpecialOffers.Contains(offerId);

    /// <summary>
    /// Puts the offer on sale, whatever its conditions say, and counts it as shown. Does nothing if the offer has no pack.
    /// </summary>
    public void ActivateOffer(string offerId)
    {
        if (Find(offerId) is not { } offer || !shop.OfferPackSystem.Packs.ContainsKey(offerId))
            return;

        offer.ShowTime = time.GetTimestamp();
        if (definitions.Offers[offerId].Cooldown > 0)
            offer.NextActivationTime = offer.ShowTime + GetPause(offerId);

        offer.ShowingCount++;
        offer.IsShowing = true;
        Save();
    }

    public void DiscardOffer(string offerId) => Change(offerId, offer => offer.DiscardCount++);

    public void LimitWaits()
    {
        _state.LastOfferShowingTime = time.Limit(_state.LastOfferShowingTime);
        foreach (var offer in _state.Offers)
        {
            offer.ShowTime = time.Limit(offer.ShowTime);
            offer.NextActivationTime = time.Limit(offer.NextActivationTime, GetPause(offer.Id));
        }

        MarkStateChanged();
    }

    public override void Dispose()
    {
        EventManager.UnSubscribeFrom<OfferBoughtEvent>(OnBought);
        EventManager.UnSubscribeFrom<OfferTimeIsOverEvent>(OnTimeIsOver);
        EventManager.UnSubscribeFrom<DiscardOfferEvent>(OnDiscarded);
    }

    protected override void CreateNewState()
    {
        _state = new OfferManagerState();
        Save();
    }

    protected override void OnStateLoaded()
    {
        var added = Configs.Where(config => Find(config.ID) == null).Select(config => new Offer(config.ID)).ToList();
        _state.Offers.AddRange(added);
        if (_state.Offers.RemoveAll(offer => !definitions.Offers.Contains(offer.Id)) + added.Count > 0)
            Save();

        ReportFaultyOffers();
        Tick(time.GetTimestamp());
        EventManager.SubscribeTo<OfferBoughtEvent>(OnBought);
        EventManager.SubscribeTo<OfferTimeIsOverEvent>(OnTimeIsOver);
        EventManager.SubscribeTo<DiscardOfferEvent>(OnDiscarded);
    }

    /// <summary>Logs the offers that can never be shown. The build refuses them, but downloaded definitions aren't built.</summary>
    private void ReportFaultyOffers()
    {
        foreach (var config in Configs.Where(config => config.IsActive))
        {
            if (!HasPack(config))
                Log.LogError($"The offer '{config.ID}' is never shown: it has no pack");
            else if (!definitions.Triggers.Contains(config.TriggerId))
                Log.LogError($"The offer '{config.ID}' is never shown: there is no trigger '{config.TriggerId}'");
        }
    }

    private bool IsDue(OfferConfig config, OfferTriggers triggerAction, Timestamp now)
    {
        var offer = Find(config.ID)!;
        return config.IsActive && HasPack(config) && IsInDateWindow(config.ID)
            && definitions.Triggers.TryGetValue(config.TriggerId, out var trigger) && trigger.TriggerType == triggerAction
            && !IsSoldOut(config.ID) && (config.ShowLimit < 1 || offer.ShowingCount < config.ShowLimit) && now >= offer.NextActivationTime
            && store.CanAfford(shop.OfferPackSystem.GetData(config.ID));
    }

    /// <summary>The shortest time between two showings: the cooldown and the time on sale together.</summary>
    private Timestamp GetPause(string offerId) => Timestamp.FromSeconds(
        definitions.Offers[offerId].Cooldown + (shop.OfferPackSystem.TryGetData(offerId, out var pack) ? pack.Time : 0));

    private bool HasPack(OfferConfig config) => shop.OfferPackSystem.Packs.ContainsKey(config.ID);

    private bool IsInDateWindow(string offerId) =>
        !TryGetSpecialOfferConfig(offerId, out var special) || special.IsAvailableAt(time.GetTimestamp().ToDateTime());

    // A loop instead of List.Find, which would allocate: the icon calls this in every frame.
    private Offer? Find(string offerId)
    {
        foreach (var offer in _state.Offers)
        {
            if (offer.Id == offerId)
                return offer;
        }

        return null;
    }

    private void Change(string offerId, Action<Offer> change)
    {
        if (Find(offerId) is not { } offer)
            return;

        change(offer);
        Save();
    }

    private void OnBought(OfferBoughtEvent e)
    {
        Change(e.Data.ID, offer => offer.BuyCount++);
        TryHideSpecialIconOffer(e.Data.ID);
    }

    private void OnTimeIsOver(OfferTimeIsOverEvent e)
    {
        Change(e.Data.ID, offer => offer.IsShowing = false);
        DiscardOffer(e.Data.ID);
    }

    private void OnDiscarded(DiscardOfferEvent e) => DiscardOffer(e.OfferId);
}
