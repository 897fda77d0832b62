using System.Data;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using DocumentFormat.OpenXml.Packaging;
using DocumentFormat.OpenXml.Spreadsheet;
using Workbook.Cells;

namespace Workbook.Export;

/// <summary>A cell that shows an error like #REF!. It must pass neither for a text nor for a blank cell.</summary>
public sealed record FailedFormula(string Error);

/// <summary>Reads an .xlsx file into grids of texts. Formulas give the value that they had when the file was saved.</summary>
public sealed partial class SpreadsheetReader
{
    /// <summary>All that a spreadsheet program keeps. It also hides the noise of a formula: 100 * 1.1 is 110.</summary>
    internal const string NumberFormat = "G15";

    /// <summary>The end of the year 9999, as spreadsheets count.</summary>
    private const int LastDay = 2958465;

    /// <summary>A table keeps a place for every cell up to its last row and column.</summary>
    private const long MostPlaces = 10_000_000;

    private const int MostColumns = 16384;

    private readonly string[] _sharedTexts;
    private readonly bool[] _isDateByStyle;

    private SpreadsheetReader(WorkbookPart book)
    {
        _sharedTexts = [.. book.SharedStringTablePart?.SharedStringTable.Elements<SharedStringItem>().Select(text => text.InnerText) ?? []];

        var styles = book.WorkbookStylesPart?.Stylesheet;
        var dateFormats = (styles?.NumberingFormats?.Elements<NumberingFormat>() ?? [])
            .Where(format => DateCode().IsMatch(format.FormatCode?.Value ?? "")).Select(format => format.NumberFormatId?.Value).ToHashSet();
        _isDateByStyle =
        [
            .. (styles?.CellFormats?.Elements<CellFormat>() ?? []).Select(style => style.NumberFormatId?.Value)
                .Select(format => IsBuiltInDate(format) || dateFormats.Contains(format)),
        ];
    }

    public static DataSet Read(Stream stream)
    {
        try
        {
            WorkbookCheck.Check(stream);
            using var document = SpreadsheetDocument.Open(stream, isEditable: false);
            var book = document.WorkbookPart ?? throw new FileFormatException("It has no sheets.");
            var (reader, tables) = (new SpreadsheetReader(book), new DataSet());
            foreach (var sheet in book.Workbook.Descendants<Sheet>())
            {
                if (book.GetPartById(sheet.Id!) is WorksheetPart page)
                    reader.ReadPage(page.Worksheet, tables.Tables.Add(sheet.Name));
            }

            return tables;
        }
        catch (Exception error) when (error is OpenXmlPackageException or FormatException or InvalidDataException or XmlException
            or DataException or IndexOutOfRangeException or (ArgumentException and not WorkbookException))
        {
            throw new WorkbookException($"This is no .xlsx workbook, or a damaged one: {error.Message}", error);
        }
    }

    /// <summary>The file leaves out blank rows and cells, and may leave out the place of one that follows its neighbour.</summary>
    private void ReadPage(Worksheet sheet, DataTable table)
    {
        var rowIndex = -1;
        foreach (var row in sheet.Descendants<Row>())
        {
            rowIndex = (int?)row.RowIndex?.Value - 1 ?? rowIndex + 1;
            var columnIndex = -1;
            foreach (var cell in row.Elements<Cell>())
            {
                columnIndex = cell.CellReference?.Value is { } place ? ColumnLetters.IndexOf(place) : columnIndex + 1;
                if (ReadCell(cell) is not { } value)
                    continue;

                if (rowIndex < 0 || columnIndex is < 0 or >= MostColumns || (rowIndex + 1L) * (columnIndex + 1) > MostPlaces)
                {
                    throw new WorkbookException(
                        $"page \"{table.TableName}\": the cell {cell.CellReference?.Value} lies too far from the table. Delete it.");
                }

                while (table.Columns.Count <= columnIndex)
                    table.Columns.Add(new DataColumn { DataType = typeof(object) });
                while (table.Rows.Count <= rowIndex)
                    table.Rows.Add();

                table.Rows[rowIndex][columnIndex] = value;
            }
        }
    }

    private object? ReadCell(Cell cell) => (cell.DataType?.InnerText ?? "n", cell.CellValue?.Text) switch
    {
        ("inlineStr", _) => cell.InlineString?.InnerText,
        (_, null) or ("n", "") => cell.CellFormula == null ? null : new FailedFormula("never calculated"),
        ("e", var error) => new FailedFormula(error),
        ("s", var index) => _sharedTexts[int.Parse(index, CultureInfo.InvariantCulture)],
        ("b", var flag) => flag == "1" ? "TRUE" : "FALSE",
        ("n", var number) => ToText(double.Parse(number, CultureInfo.InvariantCulture), (int)(cell.StyleIndex?.Value ?? 0)),
        (_, var text) => text,
    };

    /// <summary>What the program took for a date or a time gets the form that the definitions use for those.</summary>
    private string ToText(double number, int style) => _isDateByStyle.ElementAtOrDefault(style) && number is >= 0 and < LastDay
        ? DateTime.FromOADate(number).ToString(number < 1 ? "HH:mm:ss" : "dd/MM/yyyy HH:mm", CultureInfo.InvariantCulture)
        : number.ToString(NumberFormat, CultureInfo.InvariantCulture);

    private static bool IsBuiltInDate(uint? format) => format is >= 14 and <= 22 or >= 45 and <= 47;

    /// <summary>A year, day or hour outside of quotes and brackets: "dd.mm.yy", but not "0.0;[Red]-0.0".</summary>
    [GeneratedRegex("""^(?:"[^"]*"|\[[^\]]*\]|\\.|[^"\[\\])*?[ydh]""", RegexOptions.IgnoreCase)]
    private static partial Regex DateCode();
}
