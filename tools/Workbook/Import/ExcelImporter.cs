using System.Data;
using System.Diagnostics;
using Embermoor.Engine;

namespace Workbook.Import;

/// <summary>Writes workbooks: whole or not at all, and into a new folder if need be.</summary>
public static class ExcelImporter
{
    public static void ImportTo(string jsonPath, string workbookPath) => Save(BaseImporter.ParseFile(jsonPath), workbookPath);

    public static void ImportTo(IReadOnlyList<IReadOnlyList<string>> rows, string tableName, string workbookPath) =>
        Save(BaseImporter.ParseCollections(rows, tableName), workbookPath);

    public static void Save(DataSet tables, string workbookPath) => SafeFile.Write(workbookPath, SpreadsheetWriter.Write(tables));

    /// <summary>Shows a workbook in the system's program for it. Other files are refused, since "open" would run a program.</summary>
    public static void OpenFile(string path)
    {
        if (!File.Exists(path))
            throw new FileNotFoundException($"File not found. {path}");

        if (!Path.GetExtension(path).Equals(".xlsx", StringComparison.OrdinalIgnoreCase))
            throw new WorkbookException($"Not a workbook. {path}");

        Process.Start(new ProcessStartInfo(Path.GetFullPath(path)) { UseShellExecute = true })?.Dispose();
    }
}
