using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Analytics;
using Embermoor.Services.Analytics.Providers;
using Newtonsoft.Json.Linq;

namespace Game.Tests.Services.Analytics;

public sealed class AnalyticsProviderTests
{
    private readonly AnalyticsProvider _aggregator = new(logsEvents: false);
    private readonly RecordingService _attribution = new(), _product = new();

    [Fact]
    public void Early_events_wait_for_the_providers_and_each_takes_what_it_wants()
    {
        using var host = new HeadlessHost();
        _aggregator.SendEvent("early", [new("a", 1)]);
        _aggregator.SendEvent("am_open_window", []);

        Start(host);
        _aggregator.SendEvent("af_purchase", []);

        Assert.Equal(["early a=1 tester=false", "am_open_window tester=false"], _attribution.Take());
        Assert.Equal(["login", "early a=1 tester=false", "af_purchase tester=false"], _product.Take());
    }

    [Fact]
    public void A_failing_provider_stops_neither_the_sender_nor_the_others_and_the_queue_has_an_end()
    {
        using var host = new HeadlessHost();
        for (var i = 0; i < 2 * AnalyticsProvider.MaxQueued; i++)
            _aggregator.SendEvent("early", []);
        Start(host);
        _attribution.Fails = true;

        _aggregator.SendEvent("late", []);
        _aggregator.SendRevenue("gold", 5, "t1", "MRK", null);

        host.RunFrames(1);
        Assert.Equal(["login", .. Enumerable.Repeat("early", AnalyticsProvider.MaxQueued), "late"], _product.TakeNames());
    }

    [Fact]
    public void A_provider_reports_nothing_while_it_is_off_and_logs_no_receipt()
    {
        using var core = new HeadlessCore();
        using var host = new HeadlessHost();
        List<string> logged = [];
        Log.OnWritten += entry => logged.Add(entry.Text);
        var provider = new AttributionAnalyticsProvider(_attribution, core.Events, core.Get<QuickSaveManager>()) { LogsEvents = true };

        foreach (var isOn in new[] { false, true })
        {
            provider.Enable = isOn;
            provider.SendEvent("kill", [new("on", isOn ? "yes" : "no")]);
            provider.SendRevenue("gold", 5, "t1", "MRK", "secret receipt");
        }

        host.RunFrames(1);
        Assert.Equal(["kill", "af_purchase"], _attribution.TakeNames());
        Assert.Equal(
            ["AttributionAnalyticsProvider reports kill: on = yes", "AttributionAnalyticsProvider reports revenue: gold, 5 MRK"], logged);
    }

    [Theory]
    [InlineData("""{ "af_status": "Paid", "af_channel": "posters", "campaign": "winter" }""", "posters", "winter")]
    [InlineData("""{ "af_channel": "", "af_status": "Organic" }""", "Organic", "")]
    [InlineData("""{ "campaign": "winter" }""", null, null)]
    [InlineData("[ no json", null, null)]
    [InlineData(null, null, null)]
    public void Where_the_player_came_from_is_announced_once(string? answer, string? network, string? campaign)
    {
        using var core = new HeadlessCore();
        List<ConversionDataEvent> heard = [];
        core.Events.SubscribeTo<ConversionDataEvent>(heard.Add);
        var provider = new AttributionAnalyticsProvider(_attribution, core.Events, core.Get<QuickSaveManager>());

        provider.OnConversionData(answer);
        provider.OnConversionData(answer);

        Assert.Equal([new(network, campaign), default], heard);
    }

    [Theory]
    [InlineData(2048, 1536, 264, "Tablet")]
    [InlineData(2400, 1080, 96, "Phone")]
    [InlineData(1280, 720, 320, "Phone")]
    public void A_large_screen_that_is_not_wide_is_a_tablet(int width, int height, float dpi, string kind) =>
        Assert.Equal(kind, DefaultParams.DeviceKind(new Vector2(width, height), dpi));

    [Fact]
    public void The_file_keeps_one_line_for_each_event_and_stays_within_its_limit()
    {
        using var folders = new TestFolders();
        var path = Path.Combine(Directory.CreateDirectory(AnalyticsFile.Folder).FullName, "test.jsonl");
        File.WriteAllText(path, """{"event":"cut sh""");

        using (var file = new AnalyticsFile("test"))
            file.LogEvent("note", [new("match", "a"), new("text", "\"Ёж\"\n"), new("match", "b"), new("nobody", null)]);
        Assert.Equal("""{"event":"note","match":["a","b"],"text":"\"Ёж\"\n","nobody":null}""", File.ReadAllLines(path)[1]);

        using (var file = new AnalyticsFile("test", maxBytes: 40_000))
        {
            for (var i = 1; i <= 10_000; i++)
                file.LogEvent("count", [new("number", i)]);
        }

        Assert.All(Directory.GetFiles(AnalyticsFile.Folder), each => Assert.InRange(new FileInfo(each).Length, 1, 40_000));
        var numbers = File.ReadLines(SafeFile.PreviousOf(path)).Concat(File.ReadLines(path))
            .Select(line => (int)JObject.Parse(line)["number"]!).ToList();
        Assert.Equal(Enumerable.Range(10_001 - numbers.Count, numbers.Count), numbers);
    }

    [Fact]
    public void What_the_disk_rejects_is_dropped_and_writing_goes_on_later()
    {
        using var folders = new TestFolders();
        File.WriteAllText(AnalyticsFile.Folder, "A file in the folder's place");

        using (var file = new AnalyticsFile("test"))
        {
            file.LogEvent("lost", []);
            file.Flush();
            File.Delete(AnalyticsFile.Folder);
            file.LogEvent("kept", []);
        }

        Assert.Equal(["""{"event":"kept"}"""], File.ReadAllLines(Path.Combine(AnalyticsFile.Folder, "test.jsonl")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_real_game_writes_its_events_without_the_devices_id_unless_that_is_switched_off(bool isDisabled)
    {
        using var folders = new TestFolders();
        var (data, folder) = (Folders.Data, AnalyticsFile.Folder);
        File.WriteAllText(Path.Combine(data, "main.json"), $$"""{ "AnalyticsDisabled": {{(isDisabled ? "true" : "false")}} }""");
        string deviceId;
        using (var host = new HeadlessHost(data: data))
        {
            Assert.Equal(1, host.StartGame().Analytics.RunNumber);
            deviceId = Device.UniqueId;
        }

        Assert.Equal(!isDisabled, Directory.Exists(folder));
        if (isDisabled)
            return;

        var lines = File.ReadAllLines(Path.Combine(folder, "attribution.jsonl"));
        Assert.DoesNotContain(lines, line => line.Contains(deviceId));
        Assert.Contains(lines, line => line.Contains("first_session_loading_end"));
        Assert.Equal(
            "event session_number account_level date platform app_version country device tester userID ab_group".Split(' '),
            JObject.Parse(lines.Single(line => line.Contains("am_session_start"))).Properties().Select(property => property.Name));
    }

    private void Start(HeadlessHost host) => host.Wait(_aggregator.InitializeAnalyticsProvider(
        [new("tester", "false")],
        () => new AttributionAnalyticsProvider(_attribution, new EventManager(), null!),
        () => throw new InvalidOperationException("This one doesn't start"),
        () => new EventAnalyticsProvider(_product)));
}
