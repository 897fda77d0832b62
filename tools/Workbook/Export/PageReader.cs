/*
 * Reads one page in two steps. The constructor drops blank rows, takes the first one left as the
 * header and maps header texts to column indexes. Read then turns each later row into JSON and
 * from there into a record, grouped by chapter. Every cell passes through ReadCell, which adds
 * page, row and column to a conversion fault, so converters needn't know where their text came
 * from.
 */
using System.Data;
using System.Reflection;
using Workbook.Cells;
using Workbook.Layout;

namespace Workbook.Export;

/// <summary>Turns the grid of one page into records. The first row that isn't blank is the header.</summary>
public sealed class PageReader
{
    private readonly Page _page;
    private readonly IReadOnlyList<string>? _chapters;
    private readonly Row[] _rows;
    private readonly string[] _headers;
    private readonly PropertyMapping _mapping;

    /// <param name="chapters">What the column "Chapter" may say. Anything, if null.</param>
    public PageReader(Page page, DataTable table, IReadOnlyList<string>? chapters = null)
    {
        (_page, _chapters) = (page, chapters);
        // Rows are numbered before the blank ones are dropped, so messages match the spreadsheet:
        // with row 1 blank, the header is row 2 and the first record row 3.
        _rows =
        [
            .. table.Rows.Cast<DataRow>().Select((row, index) => new Row(index + 1, row.ItemArray))
                .Where(row => !Enumerable.Range(0, row.Cells.Length).All(row.IsBlank)),
        ];
        _headers = _rows is [var header, ..] ? [.. Enumerable.Range(0, header.Cells.Length).Select(header.Text)] : [];
        _mapping = new PropertyMapping(_headers);
    }

    /// <summary>One collection, or one for each chapter that has rows.</summary>
    public IReadOnlyList<DefCollection> Read()
    {
        // A row with nothing but a designer's note beside the columns is no record.
        var rows = _rows.Skip(1).Where(row => _page.Columns.Any(column => !row.IsBlank(IndexOf(column)))).ToArray();
        // The empty collection tells DefinitionsDocument.Replace that the page is there and its
        // entries are to go. A page missing from the workbook leaves them alone.
        if (rows.Length == 0)
            return [new DefCollection(_page.TypeName, [])];

        // Rows of a chapter needn't be adjacent, and they keep their order. On a page without
        // chapters every key is null, which makes a single group.
        return [.. rows.GroupBy(ReadChapter, ReadRecord).Select(records => new DefCollection(_page.TypeName, [.. records], records.Key))];
    }

    private object ReadRecord(Row row) =>
        _page.ToRecord(_page.ToJson(column => ReadCell(row, IndexOf(column), text => Convert(text, column))));

    private string? ReadChapter(Row row) => _page.PerChapter
        ? ReadCell(row, Found(_mapping.GetId(Page.ChapterHeader), Page.ChapterHeader), CheckChapter)
        : null;

    /// <summary>
    /// A blank cell is checked like any other text, so it is refused unless the list of chapters
    /// contains it.
    /// </summary>
    private string CheckChapter(string text) => _chapters?.Contains(text) ?? true
        ? text
        : throw BadCell.Expected($"one of {string.Join(", ", _chapters!)}", text);

    private T ReadCell<T>(Row row, int index, Func<string, T> convert)
    {
        try
        {
            // Has to be asked before the text is taken, since a failed formula also has a text and
            // could pass for a value. The exception is caught just below and gets its place there.
            return row.Cells[index] is FailedFormula failure
                ? throw new FormatException($"expected a value, found a formula that fails ({failure.Error})")
                : convert(row.Text(index));
        }
        catch (FormatException error)
        {
            var column = $"{ColumnLetters.Of(index)} (\"{_headers[index]}\")";
            throw new WorkbookException($"page \"{_page.Name}\", row {row.Number}, column {column}: {error.Message}", error);
        }
    }

    private static object? Convert(string text, Column column)
    {
        // The order counts: a default goes before a new instance, and that before null. These
        // results skip the range check below. A blank cell that none of them covers goes to the
        // converter like other text.
        if (string.IsNullOrWhiteSpace(text))
        {
            // The attribute's number may be meant for an enum.
            if (column.Member.GetAttributeValue((DefaultIfEmptyAttribute blank) => blank.DefaultValue) is { } value)
                return column.Type.IsEnum ? Enum.ToObject(column.Type, value) : value;

            if (column.Member.IsDefined(typeof(NewIfEmptyAttribute)))
                return column.Type.NewInstance();

            if (column.IsNullable)
                return null;
        }

        return AttributeExtensions.RangeIfNumeric(CompositeConverter.Default.Convert(text, column.Type), column.Member);
    }

    private int IndexOf(Column column) => Found(_mapping.GetPropertyId(column), column.Member.Name);

    /// <summary>
    /// Turns the -1 of a missing header into a fault that lists the headers found, before it could
    /// be used as an index.
    /// </summary>
    private int Found(int index, string member) => index >= 0
        ? index
        : throw new WorkbookException($"Not found property with ID:{member} in table {_page.Name}, data {string.Join('#', _headers)}");

    /// <param name="Number">As the spreadsheet program shows it.</param>
    private sealed record Row(int Number, object?[] Cells)
    {
        /// <summary>
        /// A failed formula gives a text that isn't blank, so its row is kept and the failure gets
        /// reported.
        /// </summary>
        public string Text(int index) => Cells[index]?.ToString() ?? "";

        public bool IsBlank(int index) => string.IsNullOrWhiteSpace(Text(index));
    }
}
