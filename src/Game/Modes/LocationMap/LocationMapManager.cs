using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Modes.LocationMap;

/// <summary>The prices of teleports, and the offers of the currency that pays for them, wishbones.</summary>
public sealed class LocationMapManager(
    IStateProvider state, ILog log, EventManager eventManager, LocationMapDataContainer definitions, CurrencyManager wallet,
    AdvertisementManager adverts)
    : Manager(state, log, eventManager)
{
    public const CurrencyType Currency = CurrencyType.HomewardBone;

    public bool OpenAllMap => definitions.MapCommonData.OpenAllMap;
    public HomewardBoneOfferInfo Offer => definitions.OfferInfo;
    public long Balance => wallet.GetCurrencyAmount(Currency);

    /// <summary>The price of a teleport in wishbones. 0 if the definitions have none.</summary>
    public long GetCost(TeleportKind kind) => definitions.TeleportCostData.TryGetValue(kind.ToString(), out var row) ? row.Cost : 0;

    public bool CanPayFare(long cost) => wallet.CanSpend(Currency, cost);

    public bool TryPayFare(long cost) =>
        wallet.TryToSpendCurrency(Currency, cost, CurrencySpendSource.MapTeleportationToPositionPurchase, "map_teleport");

    public bool TryBuyOffer()
    {
        var isBought = false;
        StateProvider.SaveTogether(() =>
        {
            isBought = wallet.TryToSpendCurrency(
                Offer.CostCurrency, Offer.CostValue, CurrencySpendSource.MapTeleportCurrencyPurchase, "map");
            if (isBought)
                wallet.AddCurrencyAmount(Currency, Offer.RewardValue, new CurrencyChanged("map_offer"));
        });
        if (isBought)
            PushEvent<MapOfferCurrencyExchangeSuccessEvent>();

        return isBought;
    }

    public void WatchAdvert() => adverts.TryToShowRewarded(
        AdvertisementManager.VideoRewarded, OnAdvertEnded, AdvertisingPlacementType.LocationMap, TypeReward.Unknown, 1);

    private void OnAdvertEnded(bool isWatched)
    {
        if (isWatched)
        {
            StateProvider.SaveTogether(
                () => wallet.AddCurrencyAmount(Currency, Offer.RvRewardValue, new CurrencyChanged("map_homeward_bones_rv")));
        }
    }
}
