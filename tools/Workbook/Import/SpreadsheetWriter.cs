/*
 * Turns a DataSet into the bytes of a workbook, with one sheet for each table. Write sets up the
 * package and its styles, then MakeSheet creates the rows of a table and lets WriteColumn fill
 * them one column at a time. Whether a column holds numbers or texts is decided by the text of its
 * values, not by the DataColumn's type. Cells point to their look by its position in the list that
 * MakeStyles builds.
 */
using System.Data;
using System.Globalization;
using DocumentFormat.OpenXml;
using DocumentFormat.OpenXml.Packaging;
using DocumentFormat.OpenXml.Spreadsheet;
using Workbook.Cells;
using Workbook.Export;

namespace Workbook.Import;

/// <summary>Makes an .xlsx file of tables, each below a bold header that stays in view.</summary>
internal static class SpreadsheetWriter
{
    /// <summary>
    /// These four are positions in the CellFormats list of MakeStyles, so a format that is added or
    /// moved there must be matched here.
    /// </summary>
    private const uint GeneralStyle = 0;
    private const uint TextStyle = 1;
    private const uint WrappedTextStyle = 2;
    private const uint HeaderStyle = 3;

    /// <summary>In characters. Longer cells wrap.</summary>
    private const int MaxWidth = 80;

    public static byte[] Write(DataSet tables)
    {
        using var file = new MemoryStream();
        // The inner block has to end before ToArray, since disposing the document is what
        // completes the package in the stream.
        using (var document = SpreadsheetDocument.Create(file, SpreadsheetDocumentType.Workbook))
        {
            var book = document.AddWorkbookPart();
            var sheets = new Sheets();
            book.Workbook = new(new BookViews(new WorkbookView()), sheets);
            book.AddNewPart<WorkbookStylesPart>().Stylesheet = MakeStyles();
            foreach (var (index, table) in tables.Tables.Cast<DataTable>().Index())
            {
                var sheet = book.AddNewPart<WorksheetPart>();
                sheet.Worksheet = MakeSheet(table);
                // The relationship id ties this entry to its worksheet part. Sheet ids start at 1,
                // so index 0 becomes 1.
                sheets.Append(new Sheet { Id = book.GetIdOfPart(sheet), SheetId = (uint)index + 1, Name = table.TableName });
            }
        }

        return file.ToArray();
    }

    private static Worksheet MakeSheet(DataTable table)
    {
        // One row more than the table has, for the header: three records give rows 1 to 4.
        var rows = Enumerable.Range(1, table.Rows.Count + 1).Select(number => new Row { RowIndex = (uint)number }).ToArray();
        var columns = new Columns();
        // Going through the columns in order appends each row's cells from left to right, as the
        // file format requires.
        foreach (DataColumn column in table.Columns)
            columns.Append(WriteColumn(column, rows));

        var frozenHeader = new Pane
        {
            VerticalSplit = 1,
            TopLeftCell = "A2",
            ActivePane = PaneValues.BottomLeft,
            State = PaneStateValues.Frozen,
        };
        // The schema fixes this order: views, columns, then data.
        return new Worksheet(new SheetViews(new SheetView(frozenHeader) { WorkbookViewId = 0 }), columns, new SheetData(rows));
    }

    /// <summary>A column holds numbers that formulas can use, or else texts that no program will turn into dates or numbers.</summary>
    private static Column WriteColumn(DataColumn column, Row[] rows)
    {
        // A null in the table is stored as DBNull, which becomes an empty text here.
        var texts = column.Table!.Rows.Cast<DataRow>()
            .Select(row => Convert.ToString(row[column], CultureInfo.InvariantCulture)!).ToArray();
        // One inexact text turns the whole column to text: "1", "" and "2.5" are numeric, but
        // adding "007" makes all of them texts. A column with only blanks counts as numeric.
        var isNumeric = texts.All(text => text == "" || IsExactNumber(text));
        var longest = texts.Append(column.ColumnName).Max(text => text.Length);
        var style = isNumeric ? GeneralStyle : longest > MaxWidth ? WrappedTextStyle : TextStyle;

        Add(rows[0], TextCell(column.ColumnName), HeaderStyle);
        // Skipping the header row pairs the first text with row 2. Blank values get no cell at
        // all.
        foreach (var (text, row) in texts.Zip(rows.Skip(1)).Where(cell => cell.First != ""))
            Add(row, isNumeric ? new Cell(new CellValue(text)) : TextCell(text), style);

        var number = (uint)column.Ordinal + 1;
        // Min and Max count from 1, while Ordinal counts from 0. A longest text of 10 characters
        // gives a width of 14, and anything from 80 up gives 91.
        return new Column { Min = number, Max = number, Style = style, Width = Math.Min(longest, MaxWidth) * 1.1 + 3, CustomWidth = true };

        void Add(Row row, Cell cell, uint cellStyle)
        {
            (cell.CellReference, cell.StyleIndex) = (ColumnLetters.Of(column.Ordinal) + row.RowIndex, cellStyle);
            row.Append(cell);
        }
    }

    /// <summary>Not "007" or "1.50", which would come back as another text.</summary>
    private static bool IsExactNumber(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out var number)
        && double.IsFinite(number) && number.ToString(SpreadsheetReader.NumberFormat, CultureInfo.InvariantCulture) == text;

    /// <summary>
    /// The text sits in the cell itself, so no shared string table is needed. Without Preserve,
    /// spaces at either end could be lost.
    /// </summary>
    private static Cell TextCell(string text) =>
        new(new InlineString(new Text(text) { Space = SpaceProcessingModeValues.Preserve })) { DataType = CellValues.InlineString };

    private static Stylesheet MakeStyles()
    {
        // A built-in format id, so the stylesheet needn't define it.
        const uint textFormat = 49;
        var grey = new PatternFill(new ForegroundColor { Rgb = "FFE4E4E4" }) { PatternType = PatternValues.Solid };
        // Fonts, fills and formats are referred to by position: the header's font 1 is the bold
        // one and its fill 2 the grey one.
        return new Stylesheet(
            new Fonts(MakeFont(), MakeFont(new Bold())),
            // Excel reserves the first two fills.
            new Fills(MakeFill(PatternValues.None), MakeFill(PatternValues.Gray125), new Fill(grey)),
            new Borders(new Border()),
            new CellStyleFormats(new CellFormat()),
            new CellFormats(
                MakeFormat(new Alignment { Horizontal = HorizontalAlignmentValues.Center }, numberFormat: 0),
                MakeFormat(new Alignment(), textFormat),
                MakeFormat(new Alignment { WrapText = true }, textFormat),
                MakeFormat(new Alignment { Horizontal = HorizontalAlignmentValues.Center }, textFormat, font: 1, fill: 2)));

        static Font MakeFont(params OpenXmlElement[] look) => new([.. look, new FontSize { Val = 10 }, new FontName { Val = "Arial" }]);

        static Fill MakeFill(PatternValues pattern) => new(new PatternFill { PatternType = pattern });

        static CellFormat MakeFormat(Alignment alignment, uint numberFormat, uint font = 0, uint fill = 0) =>
            new(alignment) { NumberFormatId = numberFormat, FontId = font, FillId = fill, BorderId = 0, ApplyAlignment = true };
    }
}
