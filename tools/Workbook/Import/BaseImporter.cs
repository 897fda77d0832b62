/*
 * Builds a DataSet in memory from definition records or from rows of text, which ExcelImporter
 * passes on to be written as a workbook. For records, the Page of their type gives the table's
 * name and columns, and ToCell turns each member into a value of the type that TypeMapper chose
 * for its column. Rows are filled by position, so AddTable and ParseCollections must keep the same
 * column order.
 */
using System.Data;
using System.Globalization;
using Newtonsoft.Json;
using Workbook.Cells;
using Workbook.Layout;

namespace Workbook.Import;

/// <summary>Turns definition records into tables, one for each page.</summary>
public static class BaseImporter
{
    /// <summary>
    /// Types outside this set become text columns, int included, except float and long, which
    /// TypeMapper widens.
    /// </summary>
    private static readonly HashSet<Type> SupportedType = [typeof(short), typeof(byte), typeof(double), typeof(decimal)];

    /// <param name="path">A JSON list of <see cref="DefCollection"/>.</param>
    public static DataSet ParseFile(string path)
    {
        // Otherwise Json.NET would turn texts that look like dates into DateTime values and lose
        // their spelling.
        var settings = new JsonSerializerSettings { DateParseHandling = DateParseHandling.None };
        return ParseCollections(JsonConvert.DeserializeObject<DefCollection[]>(File.ReadAllText(path), settings) ?? []);
    }

    /// <summary>Collections of one type share a table.</summary>
    public static DataSet ParseCollections(IEnumerable<DefCollection> collections)
    {
        var tables = new DataSet();
        foreach (var collection in collections)
        {
            var page = Page.Named(collection.TypeName);
            var table = tables.Tables[page.Name] ?? AddTable(tables, page);
            object?[] chapter = page.PerChapter ? [collection.Chapter] : [];
            // The chapter goes first because AddTable puts its column first.
            foreach (var record in collection.Data.Select(page.ToRecord))
                table.Rows.Add([.. chapter, .. page.Columns.Select(column => ToCell(record, column, table))]);
        }

        return tables;
    }

    /// <param name="rows">The first is the header.</param>
    public static DataSet ParseCollections(IReadOnlyList<IReadOnlyList<string>> rows, string tableName)
    {
        var tables = new DataSet();
        var table = tables.Tables.Add(tableName);
        // The first row must exist, and a repeated header throws. Later rows may be shorter than
        // the header but not longer.
        foreach (var header in rows[0])
            table.Columns.Add(header);
        foreach (var row in rows.Skip(1))
            table.Rows.Add([.. row]);

        return tables;
    }

    /// <summary>The type of a member's column.</summary>
    public static Type TypeMapper(Type type) =>
        type == typeof(float) ? typeof(double)
        : type == typeof(long) ? typeof(decimal)
        : SupportedType.Contains(type) ? type : typeof(string);

    private static DataTable AddTable(DataSet tables, Page page)
    {
        var table = tables.Tables.Add(page.Name);
        if (page.PerChapter)
            table.Columns.Add(Page.ChapterHeader);
        foreach (var column in page.Columns)
            table.Columns.Add(column.Headers[0], TypeMapper(column.Type));

        return table;
    }

    /// <summary>By way of its text, so that the float 0.1 doesn't become 0.100000001490116.</summary>
    private static object? ToCell(object record, Column column, DataTable table)
    {
        try
        {
            if (column.GetValue(record) is not { } value)
                return column.IsNullable ? null : throw new FormatException("the value is missing");

            var text = CompositeConverter.Default.ToText(value, column.Type);
            return Convert.ChangeType(text, TypeMapper(column.Type), CultureInfo.InvariantCulture);
        }
        catch (FormatException error)
        {
            // The failing row isn't in the table yet and the header takes row 1, so the first
            // record gives 0 + 2 = row 2.
            throw new WorkbookException(
                $"page \"{table.TableName}\", row {table.Rows.Count + 2}, column \"{column.Headers[0]}\": {error.Message}", error);
        }
    }
}
