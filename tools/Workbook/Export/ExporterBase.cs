using System.Data;

namespace Workbook.Export;

/// <summary>Turns a workbook into definition records.</summary>
public interface IExporter
{
    void ParseOdsFile(string path, out List<DefCollection> collections);
    void ParseOdsFile(byte[] bytes, out List<DefCollection> collections);
    IEnumerable<Type> GetTypesWithPageRefAttribute();
}

public abstract class ExporterBase : IExporter
{
    /// <summary>The file may be open in a spreadsheet program meanwhile.</summary>
    public void ParseOdsFile(string path, out List<DefCollection> collections) =>
        Parse(File.Open(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite), out collections);

    public void ParseOdsFile(byte[] bytes, out List<DefCollection> collections) => Parse(new MemoryStream(bytes), out collections);

    /// <summary>Closes the stream.</summary>
    public void Parse(Stream stream, out List<DefCollection> collections)
    {
        using (stream)
        using (var tables = SpreadsheetReader.Read(stream))
            collections = GetDefCollections(tables);
    }

    /// <param name="tables">Grids of cells: their headers are rows like the others.</param>
    public abstract List<DefCollection> GetDefCollections(DataSet tables);

    public abstract IEnumerable<Type> GetTypesWithPageRefAttribute();
}
