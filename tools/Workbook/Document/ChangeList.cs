/*
 * Compares two documents in the form they have as workbook pages, so each difference can be named
 * by page, row and column. Both are split into tables, RowsByName gives every row a name that is
 * unique on its page, and rows of the same name are compared cell by cell.
 */
using System.Data;
using System.Globalization;
using Workbook.Import;
using Workbook.Layout;

namespace Workbook.Document;

/// <summary>The cells in which two documents differ, a line for each: page, chapter, id, key, old and new value.</summary>
public static class ChangeList
{
    public static IReadOnlyList<string> Compare(DefinitionsDocument before, DefinitionsDocument after)
    {
        using var old = BaseImporter.ParseCollections(before.Split());
        using var now = BaseImporter.ParseCollections(after.Split());
        return [.. Page.All.OrderBy(page => page.Name).SelectMany(page => Compare(page, old.Tables[page.Name]!, now.Tables[page.Name]!))];
    }

    private static IEnumerable<string> Compare(Page page, DataTable before, DataTable after)
    {
        var (old, now) = (RowsByName(page, before), RowsByName(page, after));
        foreach (var (name, row) in now)
        {
            // Matched rows leave the old set, so what remains after the loop was removed. A new
            // row has no earlier one, and its filled cells are listed as changes from "".
            old.Remove(name, out var earlier);
            foreach (var (i, column) in page.Columns.Index())
            {
                // Counted from the end, because a chapter's cell may stand before the page's own
                // columns: with three columns and four cells, column 0 is cell ^3, the second.
                var (from, to) = (earlier?[^(page.Columns.Count - i)] ?? "", row[^(page.Columns.Count - i)]);
                if (from != to)
                    yield return $"{page.Name}, {name}, {column.Key}: \"{from}\" -> \"{to}\"";
            }
        }

        foreach (var name in old.Keys)
            yield return $"{page.Name}, {name}: removed";
    }

    /// <summary>By chapter and id. Rows that share an id are counted, and so are those without one.</summary>
    private static OrderedDictionary<string, string[]> RowsByName(Page page, DataTable table)
    {
        // The first column serves as the id only if it holds text.
        var hasId = page.Columns[0].Type == typeof(string);
        var names = table.Rows.Cast<DataRow>()
            .Select(row => row.ItemArray.Select(cell => Convert.ToString(cell, CultureInfo.InvariantCulture) ?? "").ToArray())
            .GroupBy(cells => string.Join(", ", cells.Take((page.PerChapter ? 1 : 0) + (hasId ? 1 : 0))));
        // Two rows with the id "A" become "A" and "A #2", and rows without an id "#1", "#2". Such
        // rows are matched by position, so one inserted among them shows up as changes in those
        // that follow.
        return new(names.SelectMany(rows => rows.Select((cells, i) => KeyValuePair.Create(
            hasId && i == 0 ? rows.Key : $"{rows.Key} #{i + 1}".Trim(), cells))));
    }
}
