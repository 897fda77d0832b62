using Embermoor.Engine;

namespace Embermoor.Core.Startup;

/// <summary>Writes to the game's log. Managers get it in their constructor.</summary>
public interface ILog
{
    /// <summary>
    /// Records in the file "enablelog.txt" that the player wants logging. This changes nothing in the game itself, which logs in any case.
    /// </summary>
    void ActivateLogMode();

    void Log(object? msg);
    void LogWarning(object? msg);
    void LogError(object? msg);
}

public sealed class EngineLogger : ILog
{
    public void ActivateLogMode() => SafeFile.TryWrite(Path.Combine(Folders.Data, "enablelog.txt"), "1"u8);

    public void Log(object? msg) => Debug.Log(msg);
    public void LogWarning(object? msg) => Debug.LogWarning(msg);
    public void LogError(object? msg) => Debug.LogError(msg);
}
