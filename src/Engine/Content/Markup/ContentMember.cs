using System.Collections;
using System.Reflection;

namespace Embermoor.Engine;

/// <summary>A field or property that content may set.</summary>
internal sealed class ContentMember
{
    private readonly MemberInfo _member;

    public ContentMember(MemberInfo member)
    {
        _member = member;
        Type = member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;
        ItemType = ItemOf(Type);
        IsRequired = member.GetCustomAttribute<ContentAttribute>()?.Required == true;
        var name = member.Name.TrimStart('_');
        Name = char.ToLowerInvariant(name[0]) + name[1..];
    }

    public string Name { get; }
    public Type Type { get; }

    /// <summary>Of a list or an array; null for everything else.</summary>
    public Type? ItemType { get; }

    public bool IsRequired { get; }
    public bool CanRead => _member is FieldInfo or PropertyInfo { CanRead: true };
    public MemberInfo Info => _member;

    public object? Get(object owner) => !CanRead
        ? null
        : _member is PropertyInfo property ? property.GetValue(owner) : ((FieldInfo)_member).GetValue(owner);

    public void Set(object owner, object? value)
    {
        try
        {
            if (_member is PropertyInfo property)
                property.SetValue(owner, value);
            else
                ((FieldInfo)_member).SetValue(owner, value);
        }
        catch (TargetInvocationException error) when (error.InnerException is ArgumentException or FormatException)
        {
            throw new FormatException(ContentValues.Expected(error.InnerException));
        }
    }

    /// <summary>Puts one more item at the end of the list.</summary>
    public void Add(object owner, object? item, bool afresh)
    {
        var items = new List<object?>();
        if (!afresh && Get(owner) is IEnumerable before)
            items.AddRange(before.Cast<object?>());
        items.Add(item);
        SetItems(owner, items);
    }

    public void SetItems(object owner, List<object?> items)
    {
        var list = Type.IsArray
            ? Array.CreateInstance(ItemType!, items.Count)
            : (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(ItemType!))!;
        for (var i = 0; i < items.Count; i++)
        {
            if (Type.IsArray)
                list[i] = items[i];
            else
                list.Add(items[i]);
        }

        Set(owner, list);
    }

    /// <summary>Whether an element of that class can be the value, or one of the values.</summary>
    public bool Takes(Type type) => (ItemType ?? Type).IsAssignableFrom(type);

    private static Type? ItemOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();

        if (!type.IsGenericType)
            return null;

        var general = type.GetGenericTypeDefinition();
        return general == typeof(List<>) || general == typeof(IReadOnlyList<>) || general == typeof(IList<>)
            ? type.GetGenericArguments()[0]
            : null;
    }
}
