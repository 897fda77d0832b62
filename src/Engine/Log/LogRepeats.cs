namespace Embermoor.Engine;

/// <summary>
/// Throttles repeated messages, since an error in one frame usually recurs in the next. Of a message that repeats within a second, only the
/// 10th, 100th, 1000th … is written.
/// </summary>
internal sealed class LogRepeats
{
    private const int MaxTracked = 500;
    private readonly Dictionary<(LogLevel, string), (DateTime Last, int Count)> _seen = [];

    /// <summary>How often the message has come in this run of repeats, or 0 if it need not be written.</summary>
    public int Count(LogEntry entry)
    {
        var key = (entry.Level, entry.Text);
        var count = _seen.TryGetValue(key, out var before) && entry.Time - before.Last < TimeSpan.FromSeconds(1) ? before.Count + 1 : 1;
        if (_seen.Count >= MaxTracked)
            _seen.Clear();
        _seen[key] = (entry.Time, count);
        return IsPowerOfTen(count) ? count : 0;
    }

    private static bool IsPowerOfTen(int number)
    {
        while (number % 10 == 0)
            number /= 10;
        return number == 1;
    }
}
