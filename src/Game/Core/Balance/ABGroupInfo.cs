using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

/// <summary>One entry of the downloaded A/B test manifest: the numbers of the player groups in one version of the game.</summary>
/// <param name="UpdateVersion">When it changes, players choose their group again.</param>
public sealed record ABGroupInfo(string? GameVersion, IReadOnlyList<int>? CfgVersions, int UpdateVersion)
{
    /// <summary>The manifest's entry for a game version. Without a manifest or such an entry, the result has no groups.</summary>
    public static ABGroupInfo Find(string? manifest, string gameVersion) =>
        Read(manifest).FirstOrDefault(info => info?.GameVersion == gameVersion) ?? new ABGroupInfo(gameVersion, [], 0);

    /// <summary>
    /// The number of the device's A/B test group. It is chosen by the hash of the device's id, so it stays the same as long as the groups
    /// do. Null if there are no groups.
    /// </summary>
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

    /// <summary>Leaves out a faulty entry instead of rejecting the whole manifest.</summary>
    private static readonly JsonSerializerSettings Tolerant = new() { Error = (_, args) => args.ErrorContext.Handled = true };
}
