using System.Xml;
using System.Xml.Linq;

namespace Embermoor.Engine;

/// <summary>
/// A limit for elements within elements. Whoever reads them calls itself for each, so a downloaded file could end the program.
/// </summary>
internal static class Nesting
{
    private const int Limit = 100;

    /// <exception cref="XmlException">It is nested deeper than any sensible file.</exception>
    public static XElement Checked(XElement root)
    {
        var outer = new Stack<XElement>([root]);
        foreach (var element in root.Descendants())
        {
            while (outer.Peek() != element.Parent)
                outer.Pop();

            outer.Push(element);
            if (outer.Count <= Limit)
                continue;

            var place = (IXmlLineInfo)element;
            throw new XmlException($"More than {Limit} elements lie within each other.", null, place.LineNumber, place.LinePosition);
        }

        return root;
    }
}
