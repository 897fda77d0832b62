using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

/// <summary>One entry of the manifest: the groups in use for a version of the game.</summary>
/// <param name="UpdateVersion">When it changes, players choose their group again.</param>
public sealed record ABGroupInfo(string? GameVersion, IReadOnlyList<int>? CfgVersions, int UpdateVersion)
{
    /// <summary>No groups when there is no manifest, or none for this version.</summary>
    public static ABGroupInfo Find(string? manifest, string gameVersion) =>
        Read(manifest).FirstOrDefault(info => info?.GameVersion == gameVersion) ?? new ABGroupInfo(gameVersion, [], 0);

    /// <summary>The same device always gets the same group of a list.</summary>
    public int? GetGroup(string deviceId) =>
        CfgVersions is { Count: > 0 } groups ? groups[(int)(Math.Abs((long)HashHelper.ComputeClassicHash(deviceId)) % groups.Count)] : null;

    private static IEnumerable<ABGroupInfo?> Read(string? manifest)
    {
        if (manifest == null)
            return [];

        try
        {
            return JsonConvert.DeserializeObject<List<ABGroupInfo?>>(manifest, Tolerant) ?? [];
        }
        catch (JsonException error)
        {
            Debug.LogError($"The manifest of groups can't be read: {error.Message}");
            return [];
        }
    }

    /// <summary>A bad entry is left out.</summary>
    private static readonly JsonSerializerSettings Tolerant = new() { Error = (_, args) => args.ErrorContext.Handled = true };
}
