using Workbook.Layout;

namespace Workbook.Export;

/// <summary>Column indexes by header. Of two equal headers the first counts.</summary>
public sealed class PropertyMapping(string[] headers)
{
    public IEnumerable<string> Properties => headers.Distinct();

    /// <summary>-1 if there is no such header.</summary>
    public int GetId(string header) => Array.IndexOf(headers, header);

    /// <summary>The member's own name goes before its headers. -1 if none is there.</summary>
    public int GetPropertyId(Column column) => column.Headers.Prepend(column.Member.Name).Select(GetId).FirstOrDefault(id => id >= 0, -1);
}
