using System.Numerics;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Mercenaries;

// What the mercenaries gather, and how the player collects it.
public sealed partial class MercenaryManager
{
    public const string SpotSource = "mercenary_cross", AltarSource = "mercenary_altar", BannerSource = "mercenary_altar_banner";

    private readonly List<string> _updatedTypes = [];
    private bool _isLoaded;

    /// <summary>Raised whenever the mercenaries have gathered another income while the game runs.</summary>
    public event Action? MercenariesCurrencyValueChanged;

    /// <summary>Milliseconds from one income to the next.</summary>
    private long Period => Timestamp.FromSeconds(Math.Max(1, Settings.TimerDelay)).Value;

    public bool IsMercenaryCollectFullSize(string type) => !IsMercenaryPlacedAtAltar(type) && FindState(type) is { CurrentLevel: > 0 } bag
        && bag.OfflineCollect >= bag.MaxOfflineCollectSize && bag.OnlineCollect >= bag.MaxOnlineCollectSize;

    public long GetAllAltarMercenariesCollectAmount(bool forRv) =>
        Multiply(AltarMercenaries.Sum(mercenary => mercenary.Gathered), GetAltarMultiplier(forRv));

    public long GetAllMercenariesCollectAmount() => GetAllAltarMercenariesCollectAmount(forRv: false)
        + _state.MercenaryList.Except(AltarMercenaries).Sum(mercenary => mercenary.Gathered);

    /// <summary>How much <see cref="CollectAllFromAltarBanner"/> would pay now.</summary>
    public long GetAltarBannerCollectAmount() =>
        _state.MercenaryList.Sum(mercenary => Multiply(mercenary.Gathered, GetBannerMultiplier(mercenary)));

    public void Tick(Timestamp now)
    {
        if (!_isLoaded)
            return;

        if (now.Value < _state.NextCollectTime)
            return;

        // All missed periods at once. With one in each frame, a leap of the clock would refill an emptied bag again and again.
        var missed = (now.Value - _state.NextCollectTime) / Period;
        StartPeriod(_state.NextCollectTime + missed * Period);
        _updatedTypes.Clear();
        foreach (var mercenary in _state.MercenaryList)
        {
            if (mercenary.CurrentLevel == 0 || mercenary.OnlineCollect == mercenary.MaxOnlineCollectSize)
                continue;

            mercenary.OnlineCollect = Gather(mercenary.OnlineCollect, mercenary.CollectPower, missed + 1, mercenary.MaxOnlineCollectSize);
            _updatedTypes.Add(mercenary.MercenaryType);
        }

        if (_updatedTypes.Count > 0)
            PushEvent(new MercenariesChangedEvent(_updatedTypes));

        MercenariesCurrencyValueChanged?.Invoke();
    }

    /// <summary>Adds the income for the time while the game was closed, in whole periods. Called once at the start.</summary>
    public void CalculateOfflineReward()
    {
        var now = time.GetTimestamp().Value;
        var last = _state.LastCollectTime == default ? now : _state.LastCollectTime.ToTimestamp().Value;
        foreach (var mercenary in _state.MercenaryList.Where(mercenary => mercenary.CurrentLevel > 0))
        {
            var counted = Math.Min(now - last, Timestamp.FromSeconds(60L * GetOfflineFactor(mercenary)).Value);
            mercenary.OfflineCollect =
                Gather(mercenary.OfflineCollect, mercenary.CollectPower, counted / Period, mercenary.MaxOfflineCollectSize);
        }

        StartPeriod(now - (now - last) % Period);
    }

    public void CollectSpotByType(string type, Vector3 position)
    {
        if (GetMercenaryStateByType(type) is { } mercenary)
            Collect(mercenary, mercenary.Gathered, SpotSource, position);
    }

    public void CollectAllFromAltar(bool forRv) => CollectAll(AltarMercenaries, _ => GetAltarMultiplier(forRv), AltarSource);
    public void CollectAllFromAltarBanner() => CollectAll(_state.MercenaryList, GetBannerMultiplier, BannerSource);

    private static long Multiply(long amount, float multiplier) => (long)(amount * multiplier);

    private static long Gather(long amount, long power, long periods, long cap) =>
        (long)Int128.Max(0, Int128.Min(cap, amount + (Int128)power * periods));

    private float GetAltarMultiplier(bool forRv) => forRv ? AltarData.RvAltarRewardMultiplier : AltarData.DefaultAltarRewardMultiplier;

    private float GetBannerMultiplier(MercenaryState mercenary) =>
        AltarData.RvAltarBannerMultiplier * (IsMercenaryPlacedAtAltar(mercenary.MercenaryType) ? GetAltarMultiplier(forRv: false) : 1);

    private int GetOfflineFactor(MercenaryState mercenary) =>
        IsMercenaryPlacedAtAltar(mercenary.MercenaryType) ? GetAltarOfflineMaxCollectAmount() : Settings.MaxOfflineDuration;

    private int GetOnlineFactor(MercenaryState mercenary) =>
        IsMercenaryPlacedAtAltar(mercenary.MercenaryType) ? GetAltarOnlineMaxCollectAmount() : Settings.MaxOnlineDuration;

    private void SetCaps(MercenaryState mercenary)
    {
        mercenary.MaxOfflineCollectSize = GetOfflineFactor(mercenary) * mercenary.CollectPower;
        mercenary.MaxOnlineCollectSize = GetOnlineFactor(mercenary) * mercenary.CollectPower;
    }

    /// <summary>Calculates the size of the mercenary's bag again. Income that no longer fits is lost.</summary>
    private void UpdateCaps(MercenaryState mercenary)
    {
        SetCaps(mercenary);
        mercenary.OfflineCollect = Math.Min(mercenary.OfflineCollect, mercenary.MaxOfflineCollectSize);
        mercenary.OnlineCollect = Math.Min(mercenary.OnlineCollect, mercenary.MaxOnlineCollectSize);
    }

    private void StartPeriod(long start)
    {
        _state.LastCollectTime = new Timestamp(start - start % 1000).ToDateTime();
        _state.NextCollectTime = start + Period;
        Save();
    }

    /// <summary>Collects the income of several mercenaries. Saved at once, since an advert may have paid for it.</summary>
    private void CollectAll(IEnumerable<MercenaryState> mercenaries, Func<MercenaryState, float> getMultiplier, string from)
    {
        StateProvider.SaveTogether(() =>
        {
            foreach (var mercenary in mercenaries)
                Collect(mercenary, Multiply(mercenary.Gathered, getMultiplier(mercenary)), from, Vector3.Zero);
        });
        PushEvent<CollectAllRewardFromAltarEvent>();
    }

    private void Collect(MercenaryState mercenary, long amount, string from, Vector3 position)
    {
        if (amount == 0)
            return;

        PushEvent(new MercenaryCollectedEvent(amount, position, mercenary.MercenaryType, from));

        // Otherwise, a crash could leave the crystals both in the wallet and in the bag.
        StateProvider.KeepChangesTogether();
        mercenary.OfflineCollect = mercenary.OnlineCollect = 0;
        Save();
        currencies.AddCurrencyAmount(mercenary.CollectedCurrency, amount, new CurrencyChanged(Settings.CurrencyChangedMessage));
    }
}
