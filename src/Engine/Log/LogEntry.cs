namespace Embermoor.Engine;

public enum LogLevel { Information, Warning, Error, Exception }

/// <summary>One message. Errors and exceptions know where they come from.</summary>
public sealed record LogEntry(LogLevel Level, string Text, string Stack, DateTime Time);
