using System.Xml.Linq;

namespace Embermoor.Engine;

internal sealed partial class MarkupReader
{
    /// <summary>
    /// <c>Buy.Label.text</c>: each name leads to the nearest such object below. The field is one of that object's components, of the
    /// object itself, or of the nearest component below that has it.
    /// </summary>
    private void ReadShortcut(SceneObject o, string path, string text, XElement element)
    {
        var steps = path.Split('.');
        var names = steps.TakeWhile(step => step.Length > 0 && char.IsUpper(step[0])).ToList();
        if (names.Count == steps.Length)
            throw new FormatException($"a field after {path}, such as {path}.text");

        foreach (var name in names)
            o = Nearest(o, child => child.Name == name) ?? throw new FormatException($"an object called {name} below {o.Name}");

        var field = steps[names.Count];
        var owner = OwnerOn(o, field);
        if (owner == null && IsObjectAttribute(field))
        {
            ReadAttribute(o, field, text);
            return;
        }

        if (owner == null && Nearest(o, child => child.Components.Any(component => Takes(component, field))) is { } below)
            owner = OwnerOn(below, field);
        if (owner == null)
            throw new FormatException($"a component with a field \"{field}\" on or below {o.Name}");

        ReadPath(owner, string.Join('.', steps[names.Count..]), text, element);
    }

    private static bool IsObjectAttribute(string name) =>
        name is "name" or "tag" or "active" or "layer" or "position" or "rotation" or "scale"
        || ContentClass.Of(typeof(Rectangle)).Find(name) != null;

    private static Component? OwnerOn(SceneObject o, string field) => o.Components.FirstOrDefault(component => Takes(component, field));

    private static bool Takes(Component component, string field) =>
        ContentClass.Of(component.GetType()).Find(field) != null || ContentTypes.FindExtension(component.GetType(), field) != null;

    /// <summary>The component that extends this one by such a field; it is added when it isn't there yet. Null for own fields.</summary>
    private Component? OwnerOf(Component component, string field)
    {
        if (ContentClass.Of(component.GetType()).Find(field) != null
            || ContentTypes.FindExtension(component.GetType(), field) is not { } type)
        {
            return null;
        }

        if (component.Object.Components.FirstOrDefault(type.IsInstanceOfType) is { } known)
            return known;

        var added = component.Object.Add((Component)Make(type));
        _inherited.Add(added);
        return added;
    }

    /// <summary>Breadth first.</summary>
    private static SceneObject? Nearest(SceneObject root, Func<SceneObject, bool> matches)
    {
        var open = new Queue<SceneObject>(root.Children);
        while (open.TryDequeue(out var o))
        {
            if (matches(o))
                return o;

            foreach (var child in o.Children)
                open.Enqueue(child);
        }

        return null;
    }
}
