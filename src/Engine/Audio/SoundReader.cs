using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Xml.Linq;

namespace Embermoor.Engine;

/// <summary>Reads sounds and music from their files.</summary>
public static class SoundReader
{
    private static readonly Type[] Known = [typeof(Sound), typeof(Music), typeof(Tone), typeof(Instrument), typeof(MusicPattern), typeof(MusicLine)];

    public static Recording Read(Stream file) => (Recording)Read(XDocument.Load(file).Root!);

    private static object Read(XElement element)
    {
        var type = Array.Find(Known, type => type.Name == element.Name.LocalName) ?? throw new FormatException($"{element.Name} is not known.");
        var thing = Activator.CreateInstance(type)!;
        foreach (var attribute in element.Attributes())
        {
            var name = char.ToUpperInvariant(attribute.Name.LocalName[0]) + attribute.Name.LocalName[1..];
            var member = type.GetProperty(name) ?? throw new FormatException($"{type.Name} has no {attribute.Name}.");
            member.SetValue(thing, member.PropertyType.IsEnum
                ? Enum.Parse(member.PropertyType, attribute.Value)
                : Convert.ChangeType(attribute.Value, member.PropertyType, CultureInfo.InvariantCulture));
        }
        foreach (var child in element.Elements())
        {
            var part = Read(child);
            ListFor(part.GetType(), thing).Add(part);
        }
        return thing;
    }

    private static IList ListFor(Type part, object owner) =>
        owner.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(member => member.PropertyType == typeof(List<>).MakeGenericType(part))
            .Select(member => (IList)member.GetValue(owner)!)
            .First();
}
