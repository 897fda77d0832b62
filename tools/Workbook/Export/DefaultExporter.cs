using System.Data;
using Workbook.Layout;

namespace Workbook.Export;

/// <summary>Reads every page that a record type names. Pages that the workbook lacks are skipped, and so are its other pages.</summary>
public sealed class DefaultExporter(params Type[] excludedTypes) : ExporterBase
{
    /// <summary>What the column "Chapter" may say. Anything, if null.</summary>
    public IReadOnlyList<string>? Chapters { get; init; }

    public bool IsExcluded(Type type) => excludedTypes.Contains(type);

    public override IEnumerable<Type> GetTypesWithPageRefAttribute() => Pages().Select(page => page.Type);

    public override List<DefCollection> GetDefCollections(DataSet tables) =>
    [
        .. Pages().SelectMany(page => tables.Tables[page.Name] is { } table ? new PageReader(page, table, Chapters).Read() : []),
    ];

    private IEnumerable<Page> Pages() => Page.All.Where(page => !IsExcluded(page.Type));
}
