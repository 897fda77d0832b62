/*
 * Answers whether a value may be used, by a single rule or by several joined in a
 * CompositeValidator.
 */
namespace Workbook.Cells;

public interface IValidator
{
    bool IsValid(object value);
}

public sealed class CompositeValidator(params IValidator[] validators) : IValidator
{
    /// <summary>
    /// Stops at the first validator that refuses. Without validators, every value is valid.
    /// </summary>
    public bool IsValid(object value) => validators.All(validator => validator.IsValid(value));
}

/// <summary>Refuses characters that no translated text may contain.</summary>
public sealed class LocalizationValidator : IValidator
{
    private const string NotValidCharacters = "\u00AA";

    public bool IsValid(object value) => !value.ToString().AsSpan().ContainsAny(NotValidCharacters);
}
