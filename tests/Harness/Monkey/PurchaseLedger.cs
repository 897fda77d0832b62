using Embermoor.Core.Saves;
using Embermoor.Meta.DailyRewards;
using Embermoor.Meta.Economy;
using Newtonsoft.Json.Linq;

namespace Harness.Monkey;

/// <summary>
/// Notes what is bought between one start and the end that follows, to tell at the next start what was paid for and lost, and what
/// the player has twice.
/// </summary>
internal sealed class PurchaseLedger
{
    /// <summary>Counting everything costs as much as a frame of the game.</summary>
    private const int FramesBetweenCounts = 20;

    /// <summary>Seconds within which the game has paid whatever a new date brings.</summary>
    private const double SecondsToCatchUp = 3;

    /// <summary>Seconds. The game saves every minute, and needs a moment for it.</summary>
    private const double MostThatAKillMayCost = 65;

    private static readonly TimeSpan SmallestClockJump = TimeSpan.FromMinutes(1);
    private static readonly CurrencyType[] Currencies = Enum.GetValues<CurrencyType>();

    private readonly GameCore _game;
    private readonly IReadOnlyList<IGoods> _goods;

    /// <summary>Every state that the wallet has been in. The one on the disk tells which payments outlast a kill.</summary>
    private readonly List<long[]> _wallets = [];
    private readonly List<Purchase> _purchases = [];

    /// <summary>The most that a kill may leave of each thing. It may undo a use, so this is the most that was ever owned.</summary>
    private readonly Dictionary<string, long> _most;

    /// <summary>What the player owned in the last minute, and right before.</summary>
    private readonly Queue<(double At, Dictionary<string, long> Owned)> _lately = [];
    private Dictionary<string, long> _owned;
    private DateTimeOffset _countedAt = Time.WallClock;
    private double _caughtUpAt;

    /// <summary>Until a later wallet is saved, the next start may give the gifts of a new date again, with other luck.</summary>
    private int _walletWithGifts = -1;
    private int? _paidAtWallet;

    /// <summary>The clock was moved just now.</summary>
    private bool _isCatchingUp;

    public PurchaseLedger(GameCore game, IReadOnlyList<IGoods> goods, PurchaseLedger? previous)
    {
        (_game, _goods) = (game, goods);
        _owned = CountOwned();
        _most = new Dictionary<string, long>(_owned);
        NoteWallet();
        IsComparable = previous is { MayBringGifts: false } && !IsOtherTime(previous._countedAt, _countedAt);
        if (previous != null && !IsComparable)
            ExpectGifts();
        Remember(_owned);
        game.CurrencyManager.CurrencyAmountChanged += _ => NoteWallet();
        game.EventManager.SubscribeTo<CurrencySpentEvent>(_ => _paidAtWallet = _wallets.Count - 1);
        // A gift is paid for with its day.
        game.EventManager.SubscribeTo<DailyRewardReceivedEvent>(_ => _paidAtWallet = _wallets.Count - 1);
        // The store's money is gone whichever wallet was saved.
        game.IapManager.OnPurchaseSucceed += _ => _paidAtWallet = 0;
    }

    public int Payments { get; private set; }
    public bool IsEmpty => _purchases.Count == 0;

    /// <summary>The next start may rightly find more: the loot that a quit has credited, or what a new date brings.</summary>
    public bool MayBringGifts { get; set; } = true;

    /// <summary>This start follows a kill, and had nothing to give.</summary>
    public bool IsComparable { get; }

    public IEnumerable<string> NegativeBalances =>
        Currencies.Where((_, i) => _wallets[^1][i] < 0).Select(currency => $"the balance of {currency} is negative");

    /// <summary>Called after every frame.</summary>
    public void Update()
    {
        if (_paidAtWallet != null || Frame.Count % FramesBetweenCounts == 0)
            Count();
    }

    /// <summary>Called before each action, which may use up what the last one gave. A payment is counted at the frame's end.</summary>
    public void CountUnlessPaid()
    {
        if (_paidAtWallet == null)
            Count();
    }

    /// <summary>Also called before the game ends.</summary>
    public void Count()
    {
        var owned = CountOwned();
        foreach (var purchase in _purchases)
            purchase.Amount = Math.Min(purchase.Amount, owned.GetValueOrDefault(purchase.Name));
        if (_paidAtWallet is { } wallet)
        {
            Payments++;
            _purchases.AddRange(owned.Where(good => good.Value > _owned.GetValueOrDefault(good.Key))
                .Select(good => new Purchase(good.Key, wallet, _most.GetValueOrDefault(good.Key)) { Amount = good.Value }));
        }

        foreach (var (name, amount) in owned)
            _most[name] = Math.Max(amount, _most.GetValueOrDefault(name));
        if (IsOtherTime(_countedAt, Time.WallClock))
            ExpectGifts();
        _isCatchingUp = Clock.Real.Seconds < _caughtUpAt;
        if (_isCatchingUp)
            _walletWithGifts = _wallets.Count - 1;
        Remember(owned);
        (_owned, _paidAtWallet, _countedAt) = (owned, null, Time.WallClock);
    }

    /// <summary>Called at a kill: a payment that never reached the disk is undone, and so is what it bought.</summary>
    public void ForgetUnsavedPayments()
    {
        var saved = ReadSavedWallet();
        var balances = Array.ConvertAll(Currencies, currency => saved?.CurrencyAmount[currency] ?? 0);
        var savedWallet = _wallets.FindIndex(wallet => wallet.SequenceEqual(balances));
        var latestSavedWallet = _wallets.FindLastIndex(wallet => wallet.SequenceEqual(balances));
        foreach (var undone in _purchases.Where(purchase => latestSavedWallet >= 0 && purchase.Wallet > latestSavedWallet))
            _most[undone.Name] = Math.Min(_most[undone.Name], undone.MostBefore);
        // The subscription pays its days only at home and at a start.
        MayBringGifts = savedWallet <= _walletWithGifts || _game.SubscriptionStateManager.IsDailyRewardDue;
        _purchases.RemoveAll(purchase => purchase.Wallet > Math.Max(0, savedWallet));
    }

    /// <summary>
    /// The wallet that the next start will find: from the journal if there is one, or else from its own file. The running game would answer
    /// with a record that isn't written yet.
    /// </summary>
    private static CurrencyState? ReadSavedWallet()
    {
        var file = PerFileStateProvider.FileOf(typeof(CurrencyManager));
        var journal = Path.Combine(PerFileStateProvider.SaveDir, "journal");
        if (File.Exists(journal) && (string?)JObject.Parse(File.ReadAllText(journal))[file] is { } record)
            return SaveFormat.Read<CurrencyState>(record, _ => { });

        var path = Path.Combine(PerFileStateProvider.SaveDir, file);
        return File.Exists(path) ? SaveFormat.Read<CurrencyState>(File.ReadAllText(path), _ => { }) : null;
    }

    /// <summary>Called when the player quits: then nothing may be lost, bought or not.</summary>
    public void ExpectEverything() => _purchases.AddRange(_owned.Select(good => new Purchase(good.Key, 0, 0) { Amount = good.Value }));

    /// <param name="next">The ledger of the next start.</param>
    public IEnumerable<string> FindFaults(PurchaseLedger next) => [.. FindLosses(next), .. FindUnsaved(next), .. FindDoubles(next)];

    private IEnumerable<string> FindLosses(PurchaseLedger next) =>
        from purchase in _purchases
        let left = next._owned.GetValueOrDefault(purchase.Name)
        where left < purchase.Amount
        select $"paid for and lost: {purchase.Name} was {purchase.Amount} and is {left}";

    /// <summary>What was owned for longer than a kill may cost is there again, paid for or not.</summary>
    private IEnumerable<string> FindUnsaved(PurchaseLedger next) =>
        from good in _owned
        where !_isCatchingUp && !IsOtherTime(_countedAt, next._countedAt)
        let least = _lately.Min(count => count.Owned.GetValueOrDefault(good.Key))
        let left = next._owned.GetValueOrDefault(good.Key)
        where left < least
        select $"not saved for a minute: {good.Key} was {least} and is {left}";

    private IEnumerable<string> FindDoubles(PurchaseLedger next) =>
        from good in next._owned
        where next.IsComparable
        let most = _most.GetValueOrDefault(good.Key)
        where good.Value > most && !_goods.Any(goods => goods.MayRiseAtStart(good.Key))
        select $"gained by a kill: {good.Key} could be {most} and is {good.Value}";

    private static bool IsOtherTime(DateTimeOffset before, DateTimeOffset after) =>
        before.Date != after.Date || (after - before).Duration() > SmallestClockJump;

    private void ExpectGifts() => _caughtUpAt = Clock.Real.Seconds + SecondsToCatchUp;

    private void Remember(Dictionary<string, long> owned)
    {
        var now = Clock.Real.Seconds;
        _lately.Enqueue((now, owned));
        while (_lately.Count > 1 && _lately.ElementAt(1).At < now - MostThatAKillMayCost)
            _lately.Dequeue();
    }

    private void NoteWallet() => _wallets.Add(Array.ConvertAll(Currencies, _game.CurrencyManager.GetCurrencyAmount));

    private Dictionary<string, long> CountOwned()
    {
        var owned = new Dictionary<string, long>();
        foreach (var (name, amount) in _goods.SelectMany(goods => goods.Count(_game)))
            owned[name] = owned.GetValueOrDefault(name) + amount;
        return owned;
    }

    /// <param name="Wallet">The index of the wallet right after the payment.</param>
    /// <param name="MostBefore">The most that the player had owned until then.</param>
    private sealed record Purchase(string Name, int Wallet, long MostBefore)
    {
        /// <summary>The least that the player has owned since.</summary>
        public long Amount { get; set; }
    }
}
