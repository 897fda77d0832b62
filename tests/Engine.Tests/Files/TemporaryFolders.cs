using Embermoor.Engine;

namespace Engine.Tests;

/// <summary>Fresh folders for one test, gone at its end.</summary>
public sealed class TemporaryFolders : IDisposable
{
    public TemporaryFolders()
    {
        Root = Directory.CreateTempSubdirectory("embermoor-").FullName;
        Folders.Use(Root);
    }

    public string Root { get; }

    public string PathOf(string name) => Path.Combine(Root, name);

    public void Dispose()
    {
        Preferences.Close();
        Folders.Close();
        Directory.Delete(Root, recursive: true);
    }
}
