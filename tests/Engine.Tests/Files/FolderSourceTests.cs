using Embermoor.Engine;

namespace Engine.Tests;

public sealed class FolderSourceTests : IDisposable
{
    private readonly TemporaryFolders _folders = new();

    public void Dispose() => _folders.Dispose();

    [Fact]
    public void What_an_older_version_has_left_in_the_folder_is_not_there()
    {
        File.WriteAllLines(_folders.PathOf("content.txt"), ["content/Shop/Window.xml", "content/Icon.svg"]);
        foreach (var path in (string[])["Icon.svg", "Shop/Window.xml", "UI/Window.xml"])
        {
            var file = _folders.PathOf($"content/{path}");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, "<Widget />");
        }

        var source = new FolderSource(_folders.PathOf("content"));

        Assert.Equal(["Icon.svg", "Shop/Window.xml"], source.Paths);
        Assert.Equal("<Widget />"u8, source.Read("Shop/Window.xml"));
        Assert.Throws<FileNotFoundException>(() => source.Read("UI/Window.xml"));
    }
}
