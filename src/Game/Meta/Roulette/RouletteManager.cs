using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Meta.Roulette;

/// <summary>The gambler's wheel: its rising price, its adverts and its prizes.</summary>
public sealed class RouletteManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, CurrencyManager currencies, RewardsManager rewards,
    LazyDependency<AdvertisementManager> ads, TimeTool time, RandomSource random)
    : StateManager<RouletteState>(state, log, eventManager), IWaiting
{
    public const string RouletteName = "EquipmentRoulette";

    /// <summary>The cost that is reported for a spin that an advert paid.</summary>
    public const long AdsCost = -1;

    private readonly RouletteCommonData _data = definitions.RouletteCommonData;

    public event Action? AdsSpinReset;

    public bool HasSoftSpin => currencies.CanSpend(CurrencyType.Soft, GetSoftSpinPrice());
    public bool HasAdSpin => _state.AdsSpinCount < _data.MaxAds;
    public TimeSpan RemainingTime => TimeSpan.FromMilliseconds(_state.ResetDayTimeStamp - time.GetTimestamp().Value);

    private long ResetPeriod => Timestamp.FromHours(_data.ResetHours).Value;
    private long NextReset => time.GetTimestamp().Value + ResetPeriod;

    public static Rarity GetNextRarity(Rarity rarity) => rarity == Rarity.EnchantedLegendary ? rarity : rarity + 1;

    /// <summary>
    /// The price of the next spin, in crystals. After the reset time it is the base price, even if <see cref="ResetState"/> wasn't called
    /// yet.
    /// </summary>
    public long GetSoftSpinPrice() => RemainingTime > TimeSpan.Zero ? _state.SoftPrice : _data.BasePrice;

    /// <summary>
    /// Spins the wheel for crystals. The prize is granted at once, before any animation. Null if the player has too few crystals.
    /// </summary>
    public RouletteRoll? TryToSoftSpin(IReadOnlyList<RouletteSlotData> slots)
    {
        TryUpdateState();
        var price = GetSoftSpinPrice();
        if (!currencies.TryToSpendCurrency(CurrencyType.Soft, price, CurrencySpendSource.RouletteSpin, RouletteName))
            return null;

        _state.SoftPrice = (long)(_data.PriceMultiplier * price);
        return Roll(slots, price);
    }

    /// <param name="onSuccess">Called after a watched advert, with the prize granted already.</param>
    public void AdSpin(IReadOnlyList<RouletteSlotData> slots, Action<RouletteRoll> onSuccess)
    {
        if (!HasAdSpin)
            return;

        ads.Value!.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, OnShown, AdvertisingPlacementType.Roulette, TypeReward.RouletteSpin, 1);

        void OnShown(bool isWatched)
        {
            if (!isWatched)
                return;

            _state.AdsSpinCount++;
            _state.ResetDayTimeStamp = NextReset;
            onSuccess(Roll(slots, AdsCost));
        }
    }

    public void TryUpdateState()
    {
        if (RemainingTime <= TimeSpan.Zero)
            ResetState();
    }

    public void LimitWaits() => _state.ResetDayTimeStamp = time.Limit(_state.ResetDayTimeStamp, ResetPeriod);

    public void ResetState()
    {
        (_state.AdsSpinCount, _state.SoftPrice, _state.ResetDayTimeStamp) = (0, _data.BasePrice, NextReset);
        AdsSpinReset?.Invoke();
    }

    public RewardItems GetReward(EquipmentType type, Rarity rarity)
    {
        var row = definitions.RouletteRewardData.FirstOrDefault(row => row.Rarity == rarity)
            ?? throw new ArgumentOutOfRangeException(nameof(rarity), rarity, null);
        var reward = rewards.ConvertToReward(row.GetByEquipmentType(type));
        rewards.ApplyReward(reward, RouletteName, RewardAcquiringSource.Free);
        return reward;
    }

    protected override void CreateNewState()
    {
        _state = new RouletteState();
        ResetState();
    }

    private RouletteRoll Roll(IReadOnlyList<RouletteSlotData> slots, long cost)
    {
        var (stops, rarity) = (new List<int> { random.Next(slots.Count) }, Rarity.Common);
        while (slots[stops[^1]].IsUpgrade)
        {
            rarity = GetNextRarity(rarity);
            stops.Add(random.Next(slots.Count));
        }

        var reward = RewardItems.Empty;
        StateProvider.SaveTogether(() =>
        {
            reward = GetReward(slots[stops[^1]].EquipmentType, rarity);
            PushEvent(new RouletteRolledEvent(cost, reward.GetAnyEquipment()?.ID ?? ""));
        });
        return new RouletteRoll(stops, reward);
    }
}

/// <param name="Stops">The slots on which the wheel stops, one after another. All but the last are upgrades.</param>
public sealed record RouletteRoll(IReadOnlyList<int> Stops, RewardItems Reward);

/// <summary>The saved price, adverts and reset time of the gambler's wheel. Written at every save.</summary>
public sealed class RouletteState : IState
{
    public long SoftPrice { get; set; }
    public int AdsSpinCount { get; set; }

    /// <summary>When the price and the number of adverts are next reset, in milliseconds since 1970.</summary>
    public long ResetDayTimeStamp { get; set; }
}
