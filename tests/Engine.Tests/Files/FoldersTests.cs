using Embermoor.Engine;

namespace Engine.Tests;

public sealed class FoldersTests : IDisposable
{
    private readonly TemporaryFolders _folders = new();

    public void Dispose() => _folders.Dispose();

    [Fact]
    public void A_second_copy_of_the_game_is_refused_until_the_first_has_ended()
    {
        var other = Directory.CreateDirectory(_folders.PathOf("other")).FullName;
        using (new FileStream(Path.Combine(other, "in-use"), FileMode.Create, FileAccess.ReadWrite, FileShare.None))
            Assert.Contains("already running", Assert.Throws<FolderException>(() => Folders.Use(other)).Message);
        Assert.Equal(_folders.Root, Folders.Data);

        Folders.Use(other);
        Assert.Equal(other, Folders.Data);
        Folders.Use(_folders.Root);
    }

    [Fact]
    public void Preferences_last_until_the_next_start()
    {
        Preferences.SetInt("sessions", 3);
        Preferences.SetText("name", "Änne \"the\" Лиса");
        Preferences.Close();

        Assert.Equal(3, Preferences.GetInt("sessions"));
        Assert.Equal("Änne \"the\" Лиса", Preferences.GetText("name"));
        Assert.Equal(5, Preferences.GetInt("name", 5));
        Assert.False(Preferences.Has("other"));
    }
}
