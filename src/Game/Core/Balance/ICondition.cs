namespace Embermoor.Core.Balance;

/// <summary>One row of a list of conditions in the definitions.</summary>
public interface ICondition
{
    /// <summary>How it joins the rows before it.</summary>
    ComparerType AndOrOrType { get; }
}

public static class ConditionExtensions
{
    /// <summary>Joins the rows from left to right, without precedence. An empty list doesn't hold.</summary>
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
