using System.IO.Compression;
using System.Text;
using Embermoor.Engine;

namespace Embermoor.Core.Balance;

/// <summary>Packs and unpacks the gzip files in which a server keeps the definitions.</summary>
public static class CompressionUtility
{
    public static bool IsCompressedFile(string url) => url.Contains(".bytes");

    public static byte[] Compress(string text) => Compress(Encoding.UTF8.GetBytes(text));

    public static byte[] Compress(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionMode.Compress))
            zip.Write(bytes);

        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no gzip, or unpacks to more than a download may hold.</exception>
    public static string Decompress(byte[] bytes)
    {
        using var zip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var text = new MemoryStream();
        var buffer = new byte[65536];
        for (int count; (count = zip.Read(buffer)) > 0;)
        {
            text.Write(buffer, 0, count);
            if (text.Length > WebRequest.MaxBytesInMemory)
                throw new InvalidDataException($"The text is longer than {WebRequest.MaxBytesInMemory} bytes");
        }

        return Encoding.UTF8.GetString(text.ToArray()).TrimStart('\uFEFF');
    }
}
