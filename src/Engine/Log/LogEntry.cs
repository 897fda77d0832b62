namespace Embermoor.Engine;

public enum LogLevel { Information, Warning, Error, Exception }

/// <summary>One message. Errors and exceptions carry a stack trace.</summary>
public sealed record LogEntry(LogLevel Level, string Text, string Stack, DateTime Time);
