using System.Globalization;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;

namespace Embermoor.Meta.Economy;

/// <summary>Manages the player's balance of each currency.</summary>
public sealed class CurrencyManager(IStateProvider state, ILog log, EventManager eventManager, TimeTool time)
    : StateManager<CurrencyState>(state, log, eventManager), ICurrencyProvider, IWaiting
{
    private const int SamplesInWindow = 3;
    private static readonly Timestamp SamplingWindow = Timestamp.FromSeconds(60);

    private readonly List<long> _softFromMonsters = [];

    /// <summary>Raised with the currency, the amount that was added, and where it came from.</summary>
    public event Action<CurrencyType, long, string>? CurrencyAdded;

    public event Action<CurrencyType>? CurrencyAmountChanged;

    public long MaxHeroProgressCurrencyAmount => _state.MaxHeroProgressCurrencyAmount;

    /// <summary>
    /// The most crystals that monsters have paid in one period of at least a minute (see <see cref="TryUpdateSumAtIntervalSoftValue"/>). A
    /// sum, not an average. The crystals that an advert pays depend on it.
    /// </summary>
    public long MaxAverageSoftCurrencyAmountFromMobs => _state.MaxSoftCurrencyAmountFromMobs;

    public IReadOnlyDictionary<CurrencyType, long> SpentCurrencyAmount => _state.SpentCurrencyAmount;

    /// <summary>Writes an amount for the currency counters: 12345 is "12.35K".</summary>
    public static string ConvertCurrency(long amount)
    {
        if (amount < 1000)
            return amount.ToString(CultureInfo.InvariantCulture);

        var rest = amount / 1000f;
        foreach (var unit in "KMB")
        {
            if (rest < 1000)
                return rest.ToString(rest < 100 ? "F2" : "F1", PluralFormatter.Numbers) + unit;

            rest /= 1000;
        }

        return "";
    }

    /// <summary>Writes an amount of loot over a health bar. It is shortened from a million on: 2500000 is "2500K".</summary>
    public static string ConvertHpBarReward(float amount)
    {
        const float million = 1_000_000;
        if (amount < million)
            return amount.ToString(CultureInfo.InvariantCulture);

        var rest = amount / 1000;
        foreach (var unit in "KMB")
        {
            if (rest < million)
                return rest.ToString("F0", CultureInfo.InvariantCulture) + unit;

            rest /= 1000;
        }

        return "";
    }

    public long GetCurrencyAmount(CurrencyType type) => _state.CurrencyAmount[type];

    public void AddCurrencyAmount(CurrencyType type, long amount, CurrencyChanged? source)
    {
        if (amount < 0)
            Log.LogError($"Negative value received: {amount} {type} from '{source?.Source}'");

        if (amount <= 0)
            return;

        _state.CurrencyAmount[type] += Math.Min(amount, long.MaxValue - Math.Max(0, GetCurrencyAmount(type)));
        var from = source?.Source ?? "";
        if (from != CurrencyChanged.MonsterSource)
            ReportGain(type, amount, from);

        CurrencyAdded?.Invoke(type, amount, from);
        CurrencyAmountChanged?.Invoke(type);
        Save();
    }

    public bool CanSpend(CurrencyType type, long amount) => amount >= 0 && GetCurrencyAmount(type) >= amount;

    /// <param name="spendSourceId">The id of what was bought, such as an item's.</param>
    public bool TryToSpendCurrency(CurrencyType type, long amount, CurrencySpendSource spendSource, string spendSourceId)
    {
        if (!CanSpend(type, amount))
            return false;

        // Otherwise, a crash could leave the payment saved but not what it bought.
        StateProvider.KeepChangesTogether();
        var balance = _state.CurrencyAmount[type] -= amount;
        Save();
        CurrencyAmountChanged?.Invoke(type);

        if (type == CurrencyType.Soft)
            PushEvent(new CrystalCurrencySpentEvent(amount, balance, spendSource));
        else if (type == CurrencyType.Hard)
            PushEvent(new HardCurrencySpentEvent(amount, balance, spendSourceId));

        PushEvent(new CurrencySpentEvent(type, amount, balance));
        return true;
    }

    public bool TryToSpendCurrency(IReadOnlyDictionary<CurrencyType, long> price, CurrencySpendSource spendSource, string spendSourceId)
    {
        var (type, amount) = price.Single();
        return TryToSpendCurrency(type, amount, spendSource, spendSourceId);
    }

    public void ChangeMaxHeroCurrencyAmount(int value)
    {
        _state.MaxHeroProgressCurrencyAmount += value;
        Save();
        CurrencyAmountChanged?.Invoke(CurrencyType.HeroProgress);
    }

    /// <summary>Sets the currency of recurring events to 0, when its event is over.</summary>
    public void ResetRecurringCurrency() => Empty(CurrencyType.RecurringCurrency);

    public void Cheat_ResetCurrencyAmount(CurrencyType type) => Empty(type);

    /// <summary>
    /// Adds crystals that monsters paid to the sum of the current period. The period ends at the third call or later, when a minute has
    /// passed; its sum is then compared with <see cref="MaxAverageSoftCurrencyAmountFromMobs"/>.
    /// </summary>
    public void TryUpdateSumAtIntervalSoftValue(long softAmount)
    {
        _softFromMonsters.Add(softAmount);
        var now = time.GetTimestamp();
        if (_softFromMonsters.Count < SamplesInWindow || now < new Timestamp(_state.LastSoftCalculatingTime) + SamplingWindow)
            return;

        _state.MaxSoftCurrencyAmountFromMobs = Math.Max(_softFromMonsters.Sum(), _state.MaxSoftCurrencyAmountFromMobs);
        _state.LastSoftCalculatingTime = now.Value;
        _softFromMonsters.Clear();
        Save();
    }

    public void LimitWaits()
    {
        _state.LastSoftCalculatingTime = time.Limit(_state.LastSoftCalculatingTime);
        MarkStateChanged();
    }

    protected override void CreateNewState() => _state = new CurrencyState();

    private void Empty(CurrencyType type)
    {
        _state.CurrencyAmount[type] = 0;
        Save();
        CurrencyAmountChanged?.Invoke(type);
    }

    private void ReportGain(CurrencyType type, long amount, string source)
    {
        if (type == CurrencyType.Hard)
            PushEvent(new HardCurrencyCollectedEvent(source, amount));
        else if (type == CurrencyType.Soft)
            PushEvent(new CrystalCurrencyCollectedEvent(source, amount));
    }
}
