using Embermoor.Engine;

namespace Embermoor.Core.Startup;

/// <summary>Writes to the engine's log.</summary>
public static class Debug
{
    public static void Log(object? o, object? context = null) => Engine.Log.Info(Text(o), context);

    /// <summary>Logs a warning in developer builds only, to keep players' logs short.</summary>
    public static void LogWarning(object? o, object? context = null)
    {
        if (Device.IsDeveloperBuild)
            Engine.Log.Warning(Text(o), context);
    }

    public static void LogError(object? o, object? context = null) => Engine.Log.Error(Text(o), context);

    public static void LogException(Exception e, object? context = null) => Engine.Log.Exception(e, context);

    private static string Text(object? o) => o?.ToString() ?? "";
}
