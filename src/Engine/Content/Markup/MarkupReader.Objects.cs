using System.Numerics;
using System.Xml.Linq;

namespace Embermoor.Engine;

internal sealed partial class MarkupReader
{
    private SceneObject ReadRoot(XElement element, string? name) => At(element, () =>
    {
        var o = Begin(element, element.Attribute("base") ?? element.Attribute("template"));
        if (name != null && element.Attribute("name") == null)
            o.Name = name;
        ReadObject(o, element);
        return o;
    });

    private void ReadChild(SceneObject parent, XElement element)
    {
        var name = element.Attribute("name")?.Value;
        var known = name == null ? null : parent.ChildList.Find(child => child.Name == name && _inherited.Contains(child));
        var template = element.Attribute("template");
        if (known == null && name != null && template == null)
            known = Nearest(parent, o => o.Name == name && o.Rectangle is { IsSlot: true } && _inherited.Contains(o));
        if (element.Attribute("remove")?.Value == "true")
        {
            (known ?? throw new FormatException($"the name of an object that {parent.Name} has from another file")).Destroy();
            return;
        }

        if (known != null && template != null)
            throw new FormatException($"another name, or that \"{name}\" is removed first");

        if (known == null)
        {
            if (name != null && element.Name.LocalName == "Widget" && parent.ChildList.Exists(child => child.Name == name))
                throw new FormatException($"one widget called {name} in {parent.Name}, but this is the second");

            known = Begin(element, template);
            known.Attach(parent, null);
        }

        _inherited.Remove(known);
        ReadObject(known, element);
    }

    /// <summary>A new object, or a copy of what it builds on.</summary>
    private SceneObject Begin(XElement element, XAttribute? other)
    {
        if (element.Name.LocalName is not ("Object" or "Widget"))
            throw new FormatException("Object or Widget");

        if (other == null)
            return new SceneObject("Object", flat: element.Name.LocalName == "Widget");

        var template = library.Whole<Template>(typeof(Template), AssetName(other.Value))
            ?? throw new FormatException($"a template called {other.Value[1..]}");
        var copy = Copier.Copy(template.Root);
        Inherit(copy);
        return copy;
    }

    private void Inherit(SceneObject o)
    {
        _inherited.UnionWith(o.Components);
        foreach (var child in o.Children)
        {
            _inherited.Add(child);
            Inherit(child);
        }
    }

    private void ReadObject(SceneObject o, XElement element)
    {
        if (element.Attribute("name") != null)
            _written.Add((element.Attribute("name")!.Value, o));
        foreach (var attribute in element.Attributes())
        {
            if (char.IsUpper(attribute.Name.LocalName[0]))
                ReadShortcut(o, attribute.Name.LocalName, attribute.Value, element);
            else if (attribute.Name.LocalName is not ("base" or "template"))
                ReadAttribute(o, attribute.Name.LocalName, attribute.Value);
        }

        foreach (var child in element.Elements())
        {
            At(child, () =>
            {
                if (child.Name.LocalName is "Object" or "Widget")
                    ReadChild(o, child);
                else
                    ReadComponent(o, child);
            });
        }
    }

    private static void ReadAttribute(SceneObject o, string name, string text)
    {
        if (o.Rectangle is { } rectangle && ContentClass.Of(typeof(Rectangle)).Find(name) is { } member)
        {
            member.Set(rectangle, ContentValues.Read(member.Type, text));
            if (name == "size")
                rectangle.AuthoredSize = rectangle.Size;
            return;
        }

        switch (name)
        {
            case "name":
                o.Name = text;
                break;
            case "tag":
                o.Tag = text;
                break;
            case "active":
                o.Active = (bool)ContentValues.Read(typeof(bool), text)!;
                break;
            case "layer":
                o.Layer = LayerTable.Parse(text);
                break;
            case "slot" when o.Rectangle is { } slot:
                slot.IsSlot = (bool)ContentValues.Read(typeof(bool), text)!;
                break;
            case "position" when o.Rectangle is { } flat:
                flat.AnchoredPosition = (Vector2)ContentValues.Read(typeof(Vector2), text)!;
                break;
            case "position":
                o.Transform.LocalPosition = (Vector3)ContentValues.Read(typeof(Vector3), text)!;
                break;
            case "rotation":
                o.Transform.LocalAngles = (Vector3)ContentValues.Read(typeof(Vector3), text)!;
                break;
            case "scale":
                o.Transform.LocalScale = (Vector3)ContentValues.Read(typeof(Vector3), text)!;
                break;
            default:
                throw new FormatException($"name, tag, layer, active, position, rotation, scale, base or template, not \"{name}\"");
        }
    }

    private void ReadComponent(SceneObject o, XElement element)
    {
        var type = ContentTypes.Find(element.Name.LocalName, typeof(Component))
            ?? throw new FormatException("Object, Widget or the class of a component");
        var known = o.Components.FirstOrDefault(component => component.GetType() == type && _inherited.Contains(component));
        if (element.Attribute("remove")?.Value == "true")
        {
            (known ?? throw new FormatException($"a component that {o.Name} has from another file")).Destroy();
            return;
        }

        known ??= o.Add((Component)Make(type));
        _inherited.Remove(known);
        ReadInto(known, element);
    }
}
