using Newtonsoft.Json;

namespace Embermoor.Resources.Bundles;

/// <summary>The list of the bundles on a content server.</summary>
public sealed class BundlesManifest(
    IReadOnlyDictionary<string, BundleInfo> bundlesInfoDictionary, IReadOnlyList<string>? loadOnStartBundlesList)
{
    public IReadOnlyDictionary<string, BundleInfo> BundlesInfoDictionary => bundlesInfoDictionary;
    public IReadOnlyList<string> LoadOnStartBundlesList { get; } = loadOnStartBundlesList ?? [];

    public static BundlesManifest CreateEmpty() => new(new Dictionary<string, BundleInfo>(), []);

    /// <summary>
    /// Reads a manifest. Bundles of an absurd size are left out, and so are those whose names could lead out of their folder.
    /// </summary>
    /// <exception cref="JsonException">This is no manifest.</exception>
    public static BundlesManifest Read(string text)
    {
        var manifest = JsonConvert.DeserializeObject<BundlesManifest>(text);
        if (manifest is not { BundlesInfoDictionary: { } bundles })
            throw new JsonSerializationException("The text holds no manifest");

        CheckEntries(bundles);
        foreach (var (key, _) in bundles.Where(bundle => !bundle.Value.IsSound))
            Debug.LogError($"The manifest's bundle \"{key}\" is refused: its name, its size or its list is not allowed");

        return new BundlesManifest(bundles.Where(bundle => bundle.Value.IsSound).ToDictionary(), manifest.LoadOnStartBundlesList);
    }

    public bool IsLoadOnStart(string assetBundleName) => LoadOnStartBundlesList.Contains(assetBundleName);

    private static void CheckEntries(IReadOnlyDictionary<string, BundleInfo> bundles)
    {
        var names = new HashSet<string>();
        foreach (var (key, bundle) in bundles)
        {
            if (bundle == null)
                throw new JsonSerializationException($"Bundle \"{key}\" is null");

            foreach (var path in bundle.AssetsInfo ?? [])
            {
                if (path == null || !names.Add(BundleInfo.NameOf(path)))
                    throw new JsonSerializationException($"Bundle \"{key}\" lists an asset without a name of its own: \"{path}\"");
            }
        }
    }
}

/// <summary>An asset bundle on the content server: its name, version, checksum, size in bytes, and the paths of its assets.</summary>
/// <param name="size">In bytes.</param>
/// <param name="assetsInfo">The paths of the files in it.</param>
public sealed class BundleInfo(string bundleName, int version, uint crc, long size, string[] assetsInfo)
{
    /// <summary>
    /// The largest bundle that is accepted, in bytes. A chapter needs far less, and an endless download can't fill the disk.
    /// </summary>
    private const long LargestSize = 1L << 28;

    public string BundleName => bundleName;
    public int Version => version;
    public uint Crc => crc;
    public long Size => size;
    public string[] AssetsInfo => assetsInfo;
    public string? Hash { get; set; }

    /// <summary>Whether the entry is safe to use. The name becomes part of file names and URLs, and the size limits the download.</summary>
    [JsonIgnore]
    public bool IsSound =>
        !string.IsNullOrEmpty(bundleName) && !bundleName.Contains("..") && version >= 0 && assetsInfo != null
        && size is >= 0 and <= LargestSize
        && bundleName.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' or '.');

    /// <summary>The name under which an asset of a bundle is loaded: its file name without folder and extension.</summary>
    public static string NameOf(string assetPath) => Path.GetFileNameWithoutExtension(assetPath);
}
