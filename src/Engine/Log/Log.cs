namespace Embermoor.Engine;

public enum LogLevel { Information, Warning, Error }

/// <summary>Where all messages go. Callable from any thread.</summary>
public static partial class Log
{
    public static void Info(string text, object? about = null) => Write(LogLevel.Information, text, null, about);
    public static void Warning(string text, object? about = null) => Write(LogLevel.Warning, text, null, about);
    public static void Error(string text, object? about = null) => Write(LogLevel.Error, text, null, about);
    public static void Exception(Exception error, object? about = null) => Write(LogLevel.Error, error.Message, error, about);

    private static void Write(LogLevel level, string text, Exception? error, object? about) =>
        Console.Error.WriteLine($"{level}: {text}{(error == null ? "" : "\n" + error)}");
}
