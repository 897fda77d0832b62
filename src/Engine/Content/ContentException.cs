using System.Xml;
using System.Xml.Linq;

namespace Embermoor.Engine;

/// <summary>A mistake in an authored file: where it is, and what was expected there.</summary>
public sealed class ContentException(string message, Exception? cause = null) : Exception(message, cause)
{
    internal static ContentException At(string file, XElement element, string expected, Exception? cause = null) =>
        new($"{file}({((IXmlLineInfo)element).LineNumber}): <{element.Name.LocalName}>: expected {expected}", cause);
}
