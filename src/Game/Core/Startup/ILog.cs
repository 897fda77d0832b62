namespace Embermoor.Core.Startup;

/// <summary>The log as managers get it from the container.</summary>
public interface ILog
{
    void Log(object? msg);
    void LogWarning(object? msg);
    void LogError(object? msg);
}

public sealed class EngineLogger : ILog
{
    public void Log(object? msg) => Debug.Log(msg);
    public void LogWarning(object? msg) => Debug.LogWarning(msg);
    public void LogError(object? msg) => Debug.LogError(msg);
}
