using System.Reflection;

namespace Workbook.Layout;

public static class AttributeExtensions
{
    /// <summary>The default when the type or member has no such attribute.</summary>
    public static TValue? GetAttributeValue<TAttribute, TValue>(this MemberInfo member, Func<TAttribute, TValue> selector)
        where TAttribute : Attribute => member.GetCustomAttribute<TAttribute>() is { } attribute ? selector(attribute) : default;

    /// <summary>Clamps the value if its member has a range.</summary>
    public static object RangeIfNumeric(object value, MemberInfo member) => (member.GetCustomAttribute<RangeAttribute>(), value) switch
    {
        (null, _) => value,
        ({ } range, float number) => Clamp(number, range.Min, range.Max),
        _ => throw new NotImplementedException($"Range attribute not implemented for this type code : {Convert.GetTypeCode(value)}"),
    };

    /// <summary>NaN sorts below all numbers, so it gives the minimum.</summary>
    public static T Clamp<T>(T value, T min, T max) where T : IComparable<T> =>
        value.CompareTo(min) < 0 ? min : value.CompareTo(max) > 0 ? max : value;
}
