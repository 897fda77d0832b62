using Embermoor.Engine;

namespace Embermoor.Core.Startup;

/// <summary>A service that collects crash reports.</summary>
public interface ICrashHandler
{
    void LogException(string msg, string cause);
}

/// <summary>Ignores crashes, for builds without a crash reporting service. The log file is then the only report.</summary>
public sealed class CrashHandlerMock : ICrashHandler
{
    public void LogException(string msg, string cause) { }
}

public static class CrashHandlerControllers
{
    private const int MaxStackLength = 1000;

    /// <summary>Passes every logged exception on to the crash reporting service.</summary>
    public static void Init(ICrashHandler handler) => Log.OnWritten += entry => Forward(entry, handler);

    private static void Forward(LogEntry entry, ICrashHandler handler)
    {
        if (entry.Level != LogLevel.Exception)
            return;

        try
        {
            handler.LogException(entry.Text, entry.Stack[..Math.Min(entry.Stack.Length, MaxStackLength)]);
        }
        catch (Exception)
        {
            // A broken reporter must not add errors of its own.
        }
    }
}
