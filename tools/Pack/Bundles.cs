using System.IO.Compression;
using Embermoor.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pack;

/// <summary>
/// Makes a bundle of each folder, and lays them out with their manifest the way a content server offers them.
/// The same files always give the same bytes.
/// </summary>
internal static class Bundles
{
    private const int ManifestVersion = 1;
    private static readonly DateTimeOffset SomeDay = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static void Write(string source, string server)
    {
        var entries = new JObject();
        var owners = new Dictionary<string, string>();
        var written = new HashSet<string>();
        foreach (var folder in Directory.EnumerateDirectories(source).Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileName(folder);
            // Definitions and texts are joined with all others, so that every rule and text is there from the start. What begins with
            // a dot is a note of the system.
            var assets = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
                .Where(file => !file.EndsWith(".json", StringComparison.Ordinal) && !Path.GetFileName(file).StartsWith('.'))
                .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
                .Order(StringComparer.Ordinal)
                .ToArray();
            foreach (var asset in assets)
            {
                if (!owners.TryAdd(Path.GetFileNameWithoutExtension(asset), name))
                {
                    throw new ContentException(
                        Path.Combine(folder, asset), $"bundle {owners[Path.GetFileNameWithoutExtension(asset)]} has this name already");
                }
            }

            var bytes = Zip(folder, name, assets);
            var crc = Crc32.Of(bytes);
            // Taken from the content, so that a changed bundle is never mistaken for the one that a player has kept.
            var version = (int)(crc & int.MaxValue);
            written.Add(WriteIfNew(Path.Combine(server, "Bundles", "Android", $"{name}.{version}.bundle"), bytes));
            entries[name] = new JObject
            {
                ["BundleName"] = name,
                ["Version"] = version,
                ["Crc"] = crc,
                ["Size"] = bytes.Length,
                ["AssetsInfo"] = new JArray(assets),
            };
        }

        var manifest = new JObject { ["BundlesInfoDictionary"] = entries, ["LoadOnStartBundlesList"] = new JArray() };
        written.Add(WriteIfNew(Path.Combine(server, "Manifests", $"BundlesManifest.{ManifestVersion}.json"), Bytes(manifest)));
        foreach (var old in Directory.EnumerateFiles(server, "*", SearchOption.AllDirectories)
            .Where(file => !written.Contains(file)).ToArray())
        {
            File.Delete(old);
        }
    }

    private static byte[] Zip(string folder, string name, string[] assets)
    {
        var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create))
        {
            Add(zip, "bundle.json", Bytes(new JObject { ["name"] = name, ["assets"] = new JArray(assets) }));
            foreach (var asset in assets)
                Add(zip, asset, File.ReadAllBytes(Path.Combine(folder, asset)));
        }

        return memory.ToArray();
    }

    private static void Add(ZipArchive zip, string path, byte[] bytes)
    {
        var entry = zip.CreateEntry(path);
        entry.LastWriteTime = SomeDay;
        entry.ExternalAttributes = 0;
        using var stream = entry.Open();
        stream.Write(bytes);
    }

    private static byte[] Bytes(JObject document) => System.Text.Encoding.UTF8.GetBytes(document.ToString(Formatting.None));

    private static string WriteIfNew(string path, byte[] bytes)
    {
        if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bytes);
        }

        return path;
    }
}
