namespace Embermoor.Engine;

/// <summary>Errors with a certain text, which are part of what is being tested. Ends when disposed.</summary>
public sealed class LogExpectation(string part) : IDisposable
{
    public int Count { get; private set; }

    public void Dispose() => Log.Forget(this);

    internal bool Covers(LogEntry entry)
    {
        if (!entry.Text.Contains(part, StringComparison.Ordinal))
            return false;

        Count++;
        return true;
    }
}
