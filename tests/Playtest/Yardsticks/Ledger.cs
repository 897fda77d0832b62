namespace Playtest.Yardsticks;

/// <summary>What came in and went out of one currency, minute by minute.</summary>
internal sealed class Ledger
{
    private readonly List<(long Held, long Earned)> _minutes = [];
    private long _earned;
    private int? _lastPurchase;
    private int _longestPause;

    /// <summary>In minutes. The time since the last purchase counts too.</summary>
    public double LongestPause => Math.Max(_longestPause, _minutes.Count - _lastPurchase ?? double.NaN);

    /// <summary>The greatest balance, measured by the income of the hour before and the hour after it.</summary>
    public double MostHoursHeld => _minutes.Select((minute, index) => minute.Held / IncomePerHour(index)).DefaultIfEmpty().Max();

    public void Earn(long amount) => _earned += amount;

    public void Spend()
    {
        _longestPause = Math.Max(_longestPause, _minutes.Count - _lastPurchase ?? 0);
        _lastPurchase = _minutes.Count;
    }

    public void EndMinute(long held) => _minutes.Add((held, _earned));

    /// <summary>Balance and earnings so far, for the story.</summary>
    public override string ToString() => _minutes is [.., var last] ? $"{last.Held} of {last.Earned}" : "";

    private double IncomePerHour(int minute)
    {
        var (from, to) = (Math.Max(0, minute - 60), Math.Min(_minutes.Count - 1, minute + 60));
        return Math.Max(1, _minutes[to].Earned - (from == 0 ? 0 : _minutes[from - 1].Earned)) * 60.0 / (to - from + 1);
    }
}
