using Embermoor.Events;
using Embermoor.Meta.Economy;

namespace Harness.Monkey;

/// <summary>
/// Notes what is bought between one start and the end that follows, to tell at the next start what was paid for and lost.
/// </summary>
internal sealed class PurchaseLedger
{
    /// <summary>Counting everything costs as much as a frame of the game.</summary>
    private const int FramesBetweenCounts = 20;

    private static readonly CurrencyType[] Currencies = Enum.GetValues<CurrencyType>();

    private readonly GameCore _game;
    private readonly IReadOnlyList<IGoods> _goods;

    /// <summary>Every state that the wallet has been in. The one on the disk tells which payments outlast a kill.</summary>
    private readonly List<long[]> _wallets = [];
    private readonly List<Purchase> _purchases = [];
    private Dictionary<string, long> _owned;
    private int? _paidAtWallet;

    public PurchaseLedger(GameCore game, IReadOnlyList<IGoods> goods)
    {
        (_game, _goods) = (game, goods);
        _owned = CountOwned();
        NoteWallet();
        game.CurrencyManager.CurrencyAmountChanged += _ => NoteWallet();
        game.EventManager.SubscribeTo<CurrencySpentEvent>(_ => _paidAtWallet = _wallets.Count - 1);
        // The store's money is gone whichever wallet was saved.
        game.IapManager.OnPurchaseSucceed += _ => _paidAtWallet = 0;
    }

    public int Payments { get; private set; }
    public bool IsEmpty => _purchases.Count == 0;

    public IEnumerable<string> NegativeBalances =>
        Currencies.Where((_, i) => _wallets[^1][i] < 0).Select(currency => $"the balance of {currency} is negative");

    /// <summary>Called after every frame.</summary>
    public void Update()
    {
        if (_paidAtWallet != null || Frame.Count % FramesBetweenCounts == 0)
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
                .Select(good => new Purchase(good.Key, wallet) { Amount = good.Value }));
        }
        (_owned, _paidAtWallet) = (owned, null);
    }

    /// <summary>Called at a kill: a payment that never reached the disk is undone, and so may be what it bought.</summary>
    public void ForgetUnsavedPayments()
    {
        _game.StateProvider.TryGetState<CurrencyState>(typeof(CurrencyManager), out var saved);
        var balances = Array.ConvertAll(Currencies, currency => saved?.CurrencyAmount[currency] ?? 0);
        var savedWallet = _wallets.FindIndex(wallet => wallet.SequenceEqual(balances));
        _purchases.RemoveAll(purchase => purchase.Wallet > Math.Max(0, savedWallet));
    }

    /// <summary>Called when the player quits: then nothing may be lost, bought or not.</summary>
    public void ExpectEverything() => _purchases.AddRange(_owned.Select(good => new Purchase(good.Key, 0) { Amount = good.Value }));

    /// <param name="next">The ledger of the next start.</param>
    public IEnumerable<string> FindLosses(PurchaseLedger next) =>
        from purchase in _purchases
        let left = next._owned.GetValueOrDefault(purchase.Name)
        where left < purchase.Amount
        select $"paid for and lost: {purchase.Name} was {purchase.Amount} and is {left}";

    private void NoteWallet() => _wallets.Add(Array.ConvertAll(Currencies, _game.CurrencyManager.GetCurrencyAmount));

    private Dictionary<string, long> CountOwned()
    {
        var owned = new Dictionary<string, long>();
        foreach (var (name, amount) in _goods.SelectMany(goods => goods.Count(_game)))
            owned[name] = owned.GetValueOrDefault(name) + amount;
        return owned;
    }

    /// <param name="Wallet">The index of the wallet right after the payment.</param>
    private sealed record Purchase(string Name, int Wallet)
    {
        /// <summary>The least that the player has owned since.</summary>
        public long Amount { get; set; }
    }
}
