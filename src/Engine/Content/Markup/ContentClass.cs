using System.Reflection;

namespace Embermoor.Engine;

/// <summary>What content may set on a class: its public settable members, and private fields marked for it.</summary>
internal sealed class ContentClass
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private static readonly Dictionary<Type, ContentClass> Known = [];

    private readonly Dictionary<string, ContentMember> _members = [];

    private ContentClass(Type type)
    {
        Type = type;
        TakeAll(type);
        Members = [.. _members.Values];
        Required = [.. Members.Where(member => member.IsRequired)];
    }

    public Type Type { get; }

    /// <summary>In the order in which the class declares them, inherited ones first. They are set in
    /// this order, so that a limit comes before the value that it limits.</summary>
    public ContentMember[] Members { get; }

    /// <summary>For messages.</summary>
    public string Names => string.Join(", ", _members.Keys.Order());
    public ContentMember[] Required { get; }

    public static ContentClass Of(Type type)
    {
        lock (Known)
        {
            if (!Known.TryGetValue(type, out var known))
                Known[type] = known = new ContentClass(type);
            return known;
        }
    }

    /// <exception cref="FormatException">There is none; the message lists what there is.</exception>
    public ContentMember Get(string name) => Find(name)
        ?? throw new FormatException($"a field of {Type.Name}, not \"{name}\": {Names}");

    /// <summary>Members that can only be written are presets, such as a label's style:
    /// they come first, so that the others override them.</summary>
    public int ReadOrderOf(string name) => Array.FindIndex(Members, member => member.Name == name && member.CanRead);

    public ContentMember? Find(string name) => _members.GetValueOrDefault(name);

    /// <summary>The only member that takes elements of a class. There is at least one.</summary>
    public ContentMember FindFor(Type type)
    {
        var fitting = Array.FindAll(Members, member => member.Takes(type));
        return fitting.Length == 1 ? fitting[0]
            : throw new FormatException(
                $"the {type.Name} within one of the fields {string.Join(", ", fitting.Select(member => member.Name))}");
    }

    private void TakeAll(Type? level)
    {
        // A rectangle's own members replace those of a transform.
        if (level == null || level == typeof(object) || level == typeof(Transform))
            return;

        TakeAll(level.BaseType);
        foreach (var info in level.GetMembers(Declared).OrderBy(info => info.MetadataToken))
        {
            if (IsSettable(info))
                Take(new ContentMember(info));
        }
    }

    private void Take(ContentMember member)
    {
        if (_members.TryGetValue(member.Name, out var other) && (other.Info.Name != member.Info.Name || member.Info is FieldInfo))
        {
            throw new FormatException(
                $"one field \"{member.Name}\" in {Type.Name}, but {other.Info.Name} and {member.Info.Name} both have that name");
        }

        _members[member.Name] = member;
    }

    private static bool IsSettable(MemberInfo info) => info.GetCustomAttribute<ContentAttribute>()?.ByCodeOnly != true && info switch
    {
        PropertyInfo property => property.SetMethod != null && property.GetIndexParameters().Length == 0
            && (property.SetMethod.IsPublic && CanHold(property.PropertyType) || info.IsDefined(typeof(ContentAttribute))),
        FieldInfo field => !field.IsInitOnly && field.IsPublic && CanHold(field.FieldType) || info.IsDefined(typeof(ContentAttribute)),
        _ => false,
    };

    /// <summary>Whether content has anything to put there. What is set only by code stays out of templates and copies.</summary>
    private static bool CanHold(Type type) =>
        type.IsArray && CanHold(type.GetElementType()!)
        || type.IsGenericType && new[] { typeof(List<>), typeof(IReadOnlyList<>), typeof(IList<>) }.Contains(
            type.GetGenericTypeDefinition()) && CanHold(type.GetGenericArguments()[0])
        || ContentValues.CanRead(type)
        || References.IsReference(type)
        || ContentTypes.IsRecord(type);
}
