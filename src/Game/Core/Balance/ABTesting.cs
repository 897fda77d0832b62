using System.Text;
using Embermoor.Engine;

namespace Embermoor.Core.Balance;

/// <summary>Addresses from which the definitions for A/B test groups are downloaded. Without them the game asks no server.</summary>
[Content]
public sealed record ABTestingSettings
{
    /// <summary>The URL of a group's definitions. {0} is the game's version, {1} the group, {2} the file name.</summary>
    public string DefinitionsUrlFormat { get; init; } = "";

    public string DefinitionsFilename { get; init; } = "definitions.bytes";
    public string ManifestUrl { get; init; } = "";
    public int ManifestTimeout { get; init; } = 10;
    public int UpdateManifestFromStartSec { get; init; } = 60;

    /// <summary>Version of the asset bundle manifest to load.</summary>
    public int AssetBundlesVersion { get; init; } = 1;
}

/// <summary>Puts the player into an A/B test group and downloads that group's definitions.</summary>
public sealed class ABTesting(ABTestingSettings settings)
{
    /// <summary>The group id of a player who is in no group and plays with the built-in definitions.</summary>
    private const string NoGroup = "default";

    private const string GroupIdKey = "PlayerPrefsGroupIdKey";
    private const string VersionKey = "PlayerPrefsVersionKey";
    private const string ManifestVersionKey = "PlayerPrefsManifestVersionKey";
    private const int DefinitionsTimeout = 600;

    public static string InternalDefinitionsPath => Path.Combine(Folders.Content, "definitions.json");

    public int AssetBundlesVersion => settings.AssetBundlesVersion;

    public string GroupId
    {
        get => Preferences.GetText(GroupIdKey, NoGroup);
        private set => Preferences.SetText(GroupIdKey, value);
    }

    /// <summary>Whether the definitions are those of a group, and not the built-in ones.</summary>
    public bool HasGroup => GroupId != NoGroup;

    /// <summary>The game's version without its last number, so that a small update keeps its players in their groups.</summary>
    private static string GameVersion => Device.Version.LastIndexOf('.') is > 0 and var end ? Device.Version[..end] : Device.Version;

    public static async Task<string> GetInternalDefinitionTextAssetAsync() =>
        Encoding.UTF8.GetString(await SafeFile.ReadAsync(InternalDefinitionsPath)
            ?? throw new FileNotFoundException("The built-in definitions are missing"));

    public async Task<string> GetDefinitionTextAssetAsync()
    {
        var hasGroup = Preferences.Has(GroupIdKey) && Preferences.GetText(VersionKey, GameVersion) == GameVersion;
        if (hasGroup)
            UpdateInBackgroundAsync().Forget();
        else
            ChooseGroup(await DownloadManifestAsync());

        if (HasGroup)
        {
            var url = string.Format(settings.DefinitionsUrlFormat, GameVersion, GroupId, settings.DefinitionsFilename);
            var text = await DownloadUtility.GetCachedAssetAsync(settings.DefinitionsFilename, url, DefinitionsTimeout);
            if (text != null)
                return text;
        }

        GroupId = NoGroup;
        return await GetInternalDefinitionTextAssetAsync();
    }

    /// <summary>Deletes downloaded definitions that the game can't start with, so that the next start uses the built-in ones.</summary>
    public void ForgetDownloaded()
    {
        DownloadUtility.ClearCache();
        GroupId = NoGroup;
    }

    /// <summary>Looks up the player's A/B test group again while the game runs. A new group takes effect at the next start.</summary>
    private async Task UpdateInBackgroundAsync()
    {
        await Frame.Delay(settings.UpdateManifestFromStartSec);
        var info = await DownloadManifestAsync();
        if (info.UpdateVersion <= 0 || info.UpdateVersion == Preferences.GetInt(ManifestVersionKey))
            return;

        ChooseGroup(info);
        Preferences.SetInt(ManifestVersionKey, info.UpdateVersion);
    }

    private void ChooseGroup(ABGroupInfo info)
    {
        Preferences.SetText(VersionKey, GameVersion);
        GroupId = info.GetGroup(Device.UniqueId)?.ToString() ?? NoGroup;
        DownloadUtility.ClearCache();
    }

    private async Task<ABGroupInfo> DownloadManifestAsync()
    {
        var text = settings.ManifestUrl == "" ? null : await DownloadUtility.GetAssetAsync(settings.ManifestUrl, settings.ManifestTimeout);
        return ABGroupInfo.Find(text, GameVersion);
    }
}
