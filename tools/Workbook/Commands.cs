/*
 * Runs the command line: Run picks a command by the shape of the arguments, prints its result and
 * turns the outcome into an exit code. Write goes from the built-in definitions through page
 * tables to a workbook. Read goes the other way: it puts the workbook's records into a copy of the
 * definitions, has the game's reader check the result, saves it and lists the differences. Faults
 * of the data or the disk end in exit code 1, wrong arguments in 2, and other exceptions pass
 * through.
 */
using System.Text;
using Embermoor.Engine;
using Newtonsoft.Json;
using Workbook.Document;
using Workbook.Export;
using Workbook.Import;

namespace Workbook;

/// <summary>The two ways between the definitions and a workbook. Neither touches its target unless everything went well.</summary>
public static class Commands
{
    private const string Usage = """
        Use: Workbook write FILE.xlsx           makes a workbook from the game's definitions
             Workbook read FILE.xlsx OUT.json   makes a definitions document from a workbook, and lists what it changes
        """;

    /// <returns>The exit code.</returns>
    public static int Run(string[] args, TextWriter output, TextWriter errors)
    {
        try
        {
            switch (args)
            {
                case ["write", var workbook]:
                    output.WriteLine($"{workbook}: {Write(workbook)} pages");
                    return 0;
                case ["read", var workbook, var target]:
                    foreach (var line in Read(workbook, target))
                        output.WriteLine(line);
                    return 0;
                default:
                    errors.WriteLine(Usage);
                    return 2;
            }
        }
        catch (Exception error) when (error is WorkbookException || SafeFile.IsDiskFault(error))
        {
            // In both commands args[1] is the workbook, so a fault is reported under its name.
            errors.WriteLine($"{args[1]}: {error.Message}");
            return 1;
        }
    }

    private static int Write(string workbook)
    {
        using var pages = BaseImporter.ParseCollections(DefinitionsDocument.BuiltIn().Split());
        ExcelImporter.Save(pages, workbook);
        return pages.Tables.Count;
    }

    /// <returns>What to tell: the changes, which are kept only once they are entered under <c>content/</c>.</returns>
    private static IEnumerable<string> Read(string workbook, string target)
    {
        var document = DefinitionsDocument.BuiltIn();
        // The chapters come from the built-in definitions, so a row for a chapter unknown there is
        // refused while the workbook is read.
        new DefaultExporter { Chapters = document.Chapters }.ParseOdsFile(workbook, out var collections);
        // A page that is present gives a collection even without rows, so zero means that no known
        // page was found.
        if (collections.Count == 0)
            throw new WorkbookException("It has none of the game's pages.");

        // This changes the document in place, which is why the comparison below loads the built-in
        // definitions afresh.
        document.Replace(collections);
        var text = document.Json.ToString(Formatting.Indented);
        List<string> faults = [];
        // The reader gets the very text that will be saved, and its faults are gathered so that
        // all of them show at once. It has to run before the target is written.
        DefinitionsReader.Read(text, faults.Add);
        if (faults.Count > 0)
            throw new WorkbookException(string.Join(Environment.NewLine, ["The game can't read these definitions:", .. faults]));

        SafeFile.Write(target, Encoding.UTF8.GetBytes(text));
        var changes = ChangeList.Compare(DefinitionsDocument.BuiltIn(), document);
        return [$"{target}: {collections.Sum(collection => collection.Data.Count)} rows from {workbook}, {changes.Count} changes", .. changes];
    }
}

/// <summary>A fault of the data, worded for the designer who has to mend it.</summary>
public sealed class WorkbookException(string message, Exception? cause = null) : ArgumentException(message, cause);
