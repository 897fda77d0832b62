namespace Playtest.Yardsticks;

/// <summary>What came in and went out of one currency, minute by minute.</summary>
internal sealed class Ledger
{
    private readonly List<(long Held, long Income, int Stage)> _minutes = [];
    private long _earned, _income;
    private int? _lastPurchase;
    private int _longestPause;

    /// <summary>In minutes. The time since the last purchase counts too.</summary>
    public double LongestPause => Math.Max(_longestPause, _minutes.Count - _lastPurchase ?? double.NaN);

    /// <summary>The greatest balance, measured by the mean income of its stage of the game.</summary>
    public double MostHoursHeld => _minutes.GroupBy(minute => minute.Stage)
        .Select(stage => stage.Max(minute => minute.Held) / (60 * stage.Average(minute => minute.Income)))
        .DefaultIfEmpty().Max();

    public void Earn(long amount) => (_earned, _income) = (_earned + amount, _income + amount);

    public void Spend()
    {
        _longestPause = Math.Max(_longestPause, _minutes.Count - _lastPurchase ?? 0);
        _lastPurchase = _minutes.Count;
    }

    /// <param name="chapter">Two of them are a stage: early, middle or late.</param>
    public void EndMinute(long held, int chapter)
    {
        _minutes.Add((held, _income, (chapter - 1) / 2));
        _income = 0;
    }

    /// <summary>Balance and earnings so far, for the story.</summary>
    public override string ToString() => _minutes is [.., var last] ? $"{last.Held} of {_earned}" : "";
}
