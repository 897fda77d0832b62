namespace Embermoor.Core.Balance;

/// <summary>
/// One section of the definitions document, such as <see cref="CommonData"/>. Its properties are the section's keys. Managers take it as a
/// constructor parameter.
/// </summary>
public interface IDefinition;

/// <summary>All balance and content data of the game.</summary>
public sealed record Definitions(IReadOnlyList<IDefinition> Container);
