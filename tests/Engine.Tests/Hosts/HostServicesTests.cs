using Embermoor.Engine;

namespace Engine.Tests;

public sealed class HostServicesTests
{
    [Fact]
    public void Preferences_are_written_when_the_game_pauses_and_when_it_quits()
    {
        var data = Directory.CreateTempSubdirectory("embermoor-").FullName;
        var file = Path.Combine(data, "preferences.json");
        using (new HeadlessHost(data: data))
        {
            Preferences.SetInt("coins", 1);
            Application.Pause(true);
            Assert.Contains("1", File.ReadAllText(file));
            Preferences.SetInt("coins", 2);
        }

        using (new HeadlessHost(data: data))
            Assert.Equal(2, Preferences.GetInt("coins"));
        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public void A_preference_that_makes_no_sense_costs_only_itself()
    {
        using var folders = new TemporaryFolders();
        File.WriteAllText(Path.Combine(Folders.Data, "preferences.json"), """{ "a": null, "b": 1e99, "c": [], "coins": 2, "name": "x" }""");
        using var host = new HeadlessHost();

        Assert.Equal((2, "x", false), (Preferences.GetInt("coins"), Preferences.GetText("name"), Preferences.Has("a")));
    }

    [Fact]
    public void An_unexpected_error_fails_the_run()
    {
        using var host = new HeadlessHost();
        using (Log.Expect("planned"))
        {
            Log.Error("planned");
            host.RunFrames(1);
        }

        Log.Error("a surprise");
        Assert.Contains("a surprise", Assert.Throws<InvalidOperationException>(() => host.RunFrames(1)).Message);
    }

    [Fact]
    public void An_error_while_quitting_fails_the_run_and_the_host_closes_all_the_same()
    {
        var host = new HeadlessHost();
        Application.OnQuitting += () => Log.Error("a late surprise");

        Assert.Contains("a late surprise", Assert.Throws<InvalidOperationException>(host.Dispose).Message);
        Assert.False(Runtime.IsRunning);
    }
}
