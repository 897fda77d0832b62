using System.Diagnostics;

namespace Embermoor.Core.Startup;

/// <summary>The game's front to the log.</summary>
public static class Debug
{
    public static void Log(object? o, object? context = null) => Engine.Log.Info(Text(o), context);

    /// <summary>For developers: release builds leave these calls out.</summary>
    [Conditional("DEBUG")]
    public static void LogWarning(object? o, object? context = null) => Engine.Log.Warning(Text(o), context);

    public static void LogError(object? o, object? context = null) => Engine.Log.Error(Text(o), context);

    public static void LogException(Exception e, object? context = null) => Engine.Log.Exception(e, context);

    private static string Text(object? o) => o?.ToString() ?? "";
}
