namespace Embermoor.Core.Balance;

/// <summary>
/// How a condition in the definitions compares a number of the game, such as the hero's level, with the number in the condition. None is
/// not allowed and throws an exception.
/// </summary>
public enum CompareType
{
    None, Less, LessEqual, Equal, Greater, GreaterEqual, NotEqual, MultipleOf, NotMultipleOf,
}

/// <summary>How a condition is combined with the result of the conditions before it.</summary>
public enum ComparerType { And, Or }

public static class CompareTypeExtensions
{
    public static bool CompareByType(this CompareType howCompare, long countTo, long countWith) => howCompare switch
    {
        CompareType.Less => countTo < countWith,
        CompareType.LessEqual => countTo <= countWith,
        CompareType.Equal => countTo == countWith,
        CompareType.Greater => countTo > countWith,
        CompareType.GreaterEqual => countTo >= countWith,
        CompareType.NotEqual => countTo != countWith,
        CompareType.MultipleOf => IsMultiple(countTo, countWith),
        CompareType.NotMultipleOf => !IsMultiple(countTo, countWith),
        _ => throw new ArgumentException("Compare Type is not valid!"),
    };

    private static bool IsMultiple(long countTo, long countWith) => countWith == 0 ? countTo == 0 : countTo % countWith == 0;
}
