using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Embermoor.Engine;

/// <summary>Keeps an SVG file to itself. The SVG library would open any file or web address that a downloaded one names.</summary>
internal static partial class SvgReferences
{
    private static readonly XmlReaderSettings NoEntities = new() { DtdProcessing = DtdProcessing.Prohibit };

    /// <exception cref="InvalidDataException">It refers to something other than its own elements.</exception>
    /// <exception cref="XmlException">It is no XML, has a DTD, or is nested too deeply.</exception>
    public static void RefuseExternal(byte[] file)
    {
        using var reader = XmlReader.Create(new MemoryStream(file), NoEntities);
        var document = XDocument.Load(reader);
        Nesting.Checked(document.Root!);
        if (document.DescendantNodes().OfType<XProcessingInstruction>().FirstOrDefault() is { } instruction)
            throw new InvalidDataException($"<?{instruction.Target}?> is not allowed");

        foreach (var text in document.Descendants().SelectMany(Declarations))
        {
            if (External().Match(text) is { Success: true } found)
                throw new InvalidDataException($"\"{found.Value}\" may only refer to an element of the same file, as \"#id\"");
        }
    }

    /// <summary>Attributes are written like styles, "name:value", since most of them can be given either way.</summary>
    private static IEnumerable<string> Declarations(XElement element)
    {
        foreach (var attribute in element.Attributes().Where(attribute => !attribute.IsNamespaceDeclaration))
            yield return $"{attribute.Name.LocalName}:{attribute.Value}";

        if (element.Name.LocalName.Equals("style", StringComparison.OrdinalIgnoreCase))
            yield return element.Value;
    }

    [GeneratedRegex("""
        ^(href|src|base):(?!\#)
        | url\((?!\s*['"]?\#)
        | (?<![\w-])(filter|mask|clip-path|marker(-\w+)?)\s*:(?!\s*(url\(|none\s*(;|}|$)))
        | ^attributeName:.*(href|filter|mask|clip-path|marker)   # an animation could set one of the above
        | @import | \\ | /\*                                     # escapes and comments could hide one
        """, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.IgnorePatternWhitespace | RegexOptions.Singleline)]
    private static partial Regex External();
}
