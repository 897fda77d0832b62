using System.Xml.Linq;

namespace Embermoor.Engine;

internal sealed partial class MarkupReader
{
    private readonly List<(string Name, SceneObject Object)> _written = [];
    private List<SceneObject> _roots = [];

    /// <summary>Attributes and child elements of a component, an asset or a record.</summary>
    private void ReadInto(object target, XElement element)
    {
        _made.Add((target, element));
        var known = ContentClass.Of(target.GetType());
        foreach (var attribute in element.Attributes().OrderBy(attribute => known.ReadOrderOf(attribute.Name.LocalName.Split('.')[0])))
        {
            if (attribute.Name.LocalName != "remove" && !(attribute.Name.LocalName == "base" && element == file.Root))
                ReadPath(target, attribute.Name.LocalName, attribute.Value, element);
        }

        // A list that is written replaces the one that was there.
        var begun = new HashSet<ContentMember>();
        foreach (var child in element.Elements())
            At(child, () => ReadElement(target, child, begun));
    }

    /// <summary><c>settings.bodyRadius</c> reaches into a record.</summary>
    private void ReadPath(object target, string path, string text, XElement element)
    {
        var dot = path.IndexOf('.');
        var name = dot < 0 ? path : path[..dot];
        if (target is Component component)
            target = OwnerOf(component, name) ?? target;
        var member = ContentClass.Of(target.GetType()).Get(name);
        if (dot < 0)
        {
            ReadText(target, member, text, element);
            return;
        }

        var inner = member.Get(target) ?? Make(member.Type);
        ReadPath(inner, path[(dot + 1)..], text, element);
        member.Set(target, inner);
    }

    private void ReadText(object target, ContentMember member, string text, XElement element)
    {
        var type = member.ItemType ?? member.Type;
        if (References.IsReference(type) && !ContentValues.CanRead(type))
        {
            if (text.Contains('#') && target.GetType().IsValueType)
                throw new FormatException("no reference to an object of the file, since a struct can't hold it");

            if (text.Contains('#'))
            {
                _references.Add(() => At(element, () => Set(target, member, text)));
                return;
            }

            if (References.IsInTree(type) && Names(text).Any(name => library.TryDefer(name.TrimStart('@'), Again)))
            {
                _putOff++;
                return;
            }
        }

        Set(target, member, text);

        void Again()
        {
            _putOff--;
            At(element, () => ReadText(target, member, text, element));
        }
    }

    private void Set(object target, ContentMember member, string text)
    {
        if (member.ItemType is { } item)
            member.SetItems(target, Names(text).Select(part => Value(item, part)).ToList());
        else
            member.Set(target, Value(member.Type, text));
    }

    private static string[] Names(string text) => text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private object? Value(Type type, string text)
    {
        if (ContentValues.CanRead(type))
            return ContentValues.Read(type, text);

        if (!References.IsReference(type))
            throw new FormatException($"a {type.Name} as an element, not as \"{text}\"");

        if (text.StartsWith('#') && References.IsInTree(type))
            return References.On(Named(text[1..]), type) ?? throw new FormatException($"a {type.Name} on {text}");

        return library.Refer(type, AssetName(text)) ?? throw new FormatException($"a {type.Name} called {text[1..]}");
    }

    /// <summary>Names in the file itself take precedence over names inside the templates it includes.</summary>
    private SceneObject Named(string name)
    {
        var found = _written.FindAll(written => written.Name == name).ConvertAll(written => written.Object);
        if (found.Count == 0)
        {
            foreach (var root in _roots)
                Collect(root, name, found);
        }

        return found.Count == 1 ? found[0]
            : throw new FormatException(found.Count == 0
                ? $"the name of an object in this file, not \"{name}\""
                : $"one object called {name}, but there are {found.Count}");
    }

    private static void Collect(SceneObject o, string name, List<SceneObject> found)
    {
        if (o.Name == name)
            found.Add(o);
        foreach (var child in o.Children)
            Collect(child, name, found);
    }

    /// <summary>The element is named after a field, or after a class that only one field takes.</summary>
    private void ReadElement(object target, XElement element, HashSet<ContentMember> begun)
    {
        var known = ContentClass.Of(target.GetType());
        var name = element.Name.LocalName;
        var member = known.Find(char.ToLowerInvariant(name[0]) + name[1..]);
        var type = ContentTypes.Find(name, member != null ? member.Takes : type => Array.Exists(known.Members, other => other.Takes(type)));
        if (type == null)
        {
            ReadField(
                target, member ?? throw new FormatException($"a field of {known.Type.Name} or the class of one: {known.Names}"), element);
            return;
        }

        member ??= known.FindFor(type);
        if (member.ItemType != null)
            member.Add(target, ReadInstance(type, element, null), afresh: begun.Add(member));
        else
            member.Set(target, ReadInstance(type, element, member.Get(target)));
    }

    /// <summary>The element stands for the field, and holds its value, its items, or the members of its record.</summary>
    private void ReadField(object target, ContentMember member, XElement element)
    {
        var inside = element.Elements().ToList();
        if (member.ItemType != null && inside.Count > 0)
            member.SetItems(target, inside.ConvertAll(item => At(item, () => ReadItem(member.ItemType, item))));
        else if (inside.Count == 0 && !element.HasAttributes && element.Value.Trim() is { Length: > 0 } text)
            ReadText(target, member, text, element);
        else if (inside.Count == 1 && !element.HasAttributes && ContentTypes.Find(inside[0].Name.LocalName, member.Type) is { } type)
            member.Set(target, At(inside[0], () => ReadInstance(type, inside[0], member.Get(target))));
        else
            member.Set(target, ReadInstance(member.Type, element, member.Get(target)));
    }

    private object? ReadItem(Type wanted, XElement element)
    {
        var name = element.Name.LocalName;
        var type = wanted.IsGenericType && wanted.Name.StartsWith(name + '`') ? wanted : ContentTypes.Find(name, wanted);
        return ReadInstance(type ?? throw new FormatException($"a {wanted.Name}"), element, null);
    }

    /// <summary>An existing record keeps the values that aren't written. Assets are shared, so a new one is created.</summary>
    private object ReadInstance(Type type, XElement element, object? before)
    {
        var instance = before != null && before.GetType() == type && before is not Asset ? before : Make(type);
        if (instance is Asset asset)
            asset.Name = file.Name;
        ReadInto(instance, element);
        return instance;
    }

    private static object Make(Type type)
    {
        if (type.IsAbstract)
            throw new FormatException($"one of the classes that are a {type.Name}");

        if (!type.IsValueType && type.GetConstructor(
            System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic,
                []) == null)
        {
            throw new FormatException($"a class that can be made without arguments; {type.Name} can't");
        }

        return Activator.CreateInstance(type, nonPublic: true)!;
    }
}
