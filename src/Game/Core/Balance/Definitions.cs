namespace Embermoor.Core.Balance;

/// <summary>
/// One container of the definitions document. Managers get it by its class in their constructors.
/// Its properties are the document's keys.
/// </summary>
public interface IDefinition;

/// <summary>All balance and content data of the game.</summary>
public sealed record Definitions(IReadOnlyList<IDefinition> Container);
