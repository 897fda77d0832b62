using System.IO.Compression;
using System.Text.Json;

namespace Embermoor.Engine;

/// <summary>
/// A bundle: a zip with the same files as the content folder, and <c>bundle.json</c> that names and lists them.
/// It is read from memory, so a load under way goes on although the bundle was closed or its file replaced.
/// </summary>
public sealed class ArchiveSource : IAssetSource
{
    public const string ListName = "bundle.json";

    /// <summary>A few kilobytes of zip can claim to hold gigabytes.</summary>
    private const int MaxFileBytes = 32 << 20;

    private readonly ZipArchive _zip;
    private readonly Dictionary<string, ZipArchiveEntry> _entries = [];

    private ArchiveSource(byte[] bytes)
    {
        _zip = new ZipArchive(new MemoryStream(bytes));
        var list = JsonSerializer.Deserialize<Contents>(
            Extract(_zip.GetEntry(ListName) ?? throw new InvalidDataException($"{ListName} is missing")), JsonSerializerOptions.Web)!;
        Name = list.Name;
        Paths = list.Assets;
        HasScenes = list.Scenes;
        foreach (var path in list.Assets)
            _entries.Add(path, _zip.GetEntry(path) ?? throw new InvalidDataException($"{path} is missing"));
    }

    public string Name { get; }
    public IEnumerable<string> Paths { get; }
    public bool HasScenes { get; }

    /// <summary>Null, and a line in the log, if the file is damaged, isn't a bundle or doesn't have the checksum expected of it.</summary>
    public static ArchiveSource? Open(string path, uint? crc = null)
    {
        try
        {
            var bytes = File.ReadAllBytes(path);
            if (crc == null || crc == Crc32.Of(bytes))
                return new ArchiveSource(bytes);

            Log.Error($"Bundle {Path.GetFileName(path)} is damaged: its checksum differs.");
        }
        catch (Exception error)
        {
            Log.Error($"Bundle {Path.GetFileName(path)} can't be opened: {error.Message}");
        }

        return null;
    }

    public byte[] Read(string path) =>
        _entries.TryGetValue(path, out var entry) ? Extract(entry) : throw new FileNotFoundException($"{path} is not in bundle {Name}.");

    private byte[] Extract(ZipArchiveEntry entry)
    {
        if (entry.Length > MaxFileBytes)
            throw new InvalidDataException($"{entry.FullName} is larger than {MaxFileBytes} bytes");

        lock (_zip)
        {
            using var stream = entry.Open();
            var bytes = new byte[entry.Length];
            stream.ReadExactly(bytes);
            return bytes;
        }
    }

    private sealed record Contents(string Name, string[] Assets, bool Scenes = false);
}
