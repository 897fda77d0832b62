using Embermoor.Engine;

namespace Workbook.Export;

/// <summary>Fetches a workbook that designers share on the web, past every cache.</summary>
public static class SpreadsheetLoader
{
    public static void Load(string address, string fileName)
    {
        Load(address, out var bytes);
        SafeFile.Write(fileName, bytes);
    }

    public static void Load(string address, out byte[] bytes)
    {
        using var client = new HttpClient();
        client.DefaultRequestHeaders.CacheControl = new() { NoCache = true, NoStore = true };
        bytes = client.GetByteArrayAsync(address).GetAwaiter().GetResult();
    }
}
