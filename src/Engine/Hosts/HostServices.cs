namespace Embermoor.Engine;

/// <summary>What a host opens and closes beside the world: folders, log, preferences and sound.</summary>
internal sealed class HostServices : IDisposable
{
    private readonly bool _openedFolders;
    private readonly string? _temporary;

    /// <param name="isTest">Without a folder it gets the one that the test has opened, or a fresh one.</param>
    public HostServices(string? data, bool isTest)
    {
        Device.UseInvariantCulture();
        Quality.Reset();
        _openedFolders = !isTest || data != null || !Folders.AreOpen;
        if (isTest && data == null && _openedFolders)
            data = _temporary = Directory.CreateTempSubdirectory("embermoor-").FullName;
        if (_openedFolders)
            Folders.Use(data);
        Log.Open();
    }

    public void Dispose()
    {
        Audio.Close();
        Preferences.Close();
        Device.Reset();
        Log.Close();
        if (_openedFolders)
            Folders.Close();
        if (_temporary != null)
            Directory.Delete(_temporary, recursive: true);
    }
}
