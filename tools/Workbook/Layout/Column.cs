using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Workbook.Layout;

/// <summary>A field or property of a record, with its key in the definitions and its headers in the workbook.</summary>
public sealed class Column
{
    internal const BindingFlags OwnMembers =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly IValueProvider _value;

    internal Column(Type record, JsonProperty property)
    {
        (Key, Type, _value) = (property.PropertyName!, property.PropertyType!, property.ValueProvider!);
        Member = property.DeclaringType!.GetMember(property.UnderlyingName!, MemberTypes.Field | MemberTypes.Property, OwnMembers)[0];

        var named = record.GetCustomAttribute<SheetColumnNameAttribute>() is { } onClass && onClass.Member == Member.Name
            ? onClass
            : Member.GetCustomAttribute<SheetColumnNameAttribute>();
        var plainName = Member.Name.TrimStart('_');
        Headers = named?.Names ?? [char.ToUpperInvariant(plainName[0]) + plainName[1..]];

        var context = new NullabilityInfoContext();
        var nullability = Member is FieldInfo field ? context.Create(field) : context.Create((PropertyInfo)Member);
        IsNullable = nullability.ReadState == NullabilityState.Nullable;
    }

    public MemberInfo Member { get; }
    public string Key { get; }
    public Type Type { get; }

    /// <summary>The first is written, any is read.</summary>
    public IReadOnlyList<string> Headers { get; }

    /// <summary>Its blank cell is null. That can mean something else than an empty text: a product without a price isn't sold.</summary>
    public bool IsNullable { get; }

    public object? GetValue(object record) => _value.GetValue(record);
}
