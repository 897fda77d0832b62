namespace Embermoor.Core.Balance;

/// <summary>One condition of a list in the definitions. <see cref="ConditionExtensions"/> evaluates such a list.</summary>
public interface ICondition
{
    /// <summary>Whether this condition is combined with the result of all conditions before it by And or by Or.</summary>
    ComparerType AndOrOrType { get; }
}

public static class ConditionExtensions
{
    /// <summary>Evaluates the conditions from left to right, without precedence of And over Or. False for an empty list.</summary>
    public static bool Hold<T>(this IEnumerable<T> conditions, Func<T, bool> check) where T : ICondition
    {
        bool? result = null;
        foreach (var condition in conditions)
        {
            var answer = check(condition);
            result = result is not { } soFar ? answer : condition.AndOrOrType == ComparerType.Or ? soFar || answer : soFar && answer;
        }

        return result ?? false;
    }
}
