using System.IO.Compression;
using System.Xml;

namespace Workbook.Export;

/// <summary>Looks through a file before the library loads the whole of it, which takes a thousand times its size in memory.</summary>
internal static class WorkbookCheck
{
    /// <summary>Some thirty times those of the game's own workbook.</summary>
    private const int MostNodes = 3_000_000;

    private const int DeepestNode = 100;

    public static void Check(Stream stream)
    {
        using (var parts = new ZipArchive(stream, ZipArchiveMode.Read, leaveOpen: true))
        {
            if (parts.GetEntry("content.xml") != null)
                throw new WorkbookException("This is an OpenDocument file. Save it as .xlsx.");

            var nodes = 0;
            foreach (var part in parts.Entries.Where(part => part.Name.EndsWith(".xml", StringComparison.OrdinalIgnoreCase)))
                Check(part, ref nodes);
        }

        stream.Position = 0;
    }

    private static void Check(ZipArchiveEntry part, ref int nodes)
    {
        using var reader = XmlReader.Create(part.Open());
        while (reader.Read())
        {
            if (reader.Depth > DeepestNode)
                throw new InvalidDataException($"{part.FullName} is nested too deeply.");

            if (++nodes > MostNodes)
                throw new WorkbookException("It is too large. Delete the blank rows and columns around the tables.");
        }
    }
}
