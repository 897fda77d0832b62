using Embermoor.Core.Balance;
using Embermoor.Core.Clocks;
using Embermoor.Core.Managers;
using Embermoor.Core.Saves;
using Embermoor.Core.Texts;
using Embermoor.Events;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Monetisation.Adverts.Provider;
using Embermoor.Services.Monetisation.Store;
using Microsoft.Extensions.DependencyInjection;
using Newtonsoft.Json.Linq;

namespace Harness.Headless;

/// <summary>All managers of the game, with their own folder and a clock that a test moves. No scenes, no frames.</summary>
public sealed class HeadlessCore : IDisposable
{
    private const string NoChanges = "{}";

    private static readonly Lazy<string> OwnDefinitions = new(() => File.ReadAllText(Path.Combine(Folders.Content, "definitions.json")));
    private static readonly Lazy<Definitions> Unchanged = new(() => Read(JObject.Parse(OwnDefinitions.Value)));

    /// <summary>The authored list is an asset, and assets need a host.</summary>
    private static readonly LocalizationConfig Languages = new()
    {
        AvailableLocalizations =
        [
            new() { Language = Language.English, File = "texts.en.json" },
            new() { Language = Language.German, File = "texts.de.json" },
            new() { Language = Language.Russian, File = "texts.ru.json" },
        ],
    };

    private readonly TestFolders _folders = new();
    private Definitions _definitions;
    private readonly Type[]? _managers;
    private readonly MainConfig _config = new() { FrameRate = 60, EnableTutorial = true };
    private CoreLogicManager _logic = null!;
    private TickLoop _ticks = null!;
    private int _starts;

    /// <param name="definitions">Replaces keys of the game's own definitions: { "CommonData": { "urlData": [] } }.</param>
    /// <param name="managers">Only these instead of all that the game has.</param>
    public HeadlessCore(string definitions = NoChanges, params Type[] managers)
    {
        _definitions = Read(definitions);
        _managers = managers.Length > 0 ? managers : null;
        Open();
    }

    public ManualClock Clock { get; } = new();
    public EventManager Events { get; private set; } = null!;
    public PerFileStateProvider Saves { get; private set; } = null!;
    public MainConfig Config => _config;

    /// <summary>Like <see cref="Store"/> it outlives a restart, and answers only after <see cref="StartServices"/>.</summary>
    public ScriptedAdService Ads { get; } = new();

    public ScriptedStore Store { get; } = new();

    /// <summary>Takes the place of <see cref="Store"/> from the next restart on.</summary>
    public Func<IPlatformStore>? MakeStore { get; set; }

    public T Get<T>() where T : class => _logic.GetManager<T>()!;
    public object Get(Type manager) => _logic.ServiceProvider.GetService(manager)!;

    /// <summary>Moves the clock in one step and lets the managers notice.</summary>
    public void Pass(TimeSpan time)
    {
        Clock.Now += time;
        _ticks.Tick();
    }

    /// <summary>Starts adverts and store, which need frames. To be repeated after a restart.</summary>
    public void StartServices(HeadlessHost host)
    {
        var ads = new MediationAdsProvider(Ads, Events);
        Get<AdvertisementManager>().SetProvider(ads);
        host.Wait(ads.InitializeAsync());
        host.Wait(Get<IIapManager>().PostInit());
        host.RunFrames(2);
    }

    public void Save() => Saves.Save(async: false);

    /// <summary>Saves, ends the game and starts it again some time later.</summary>
    /// <param name="definitions">As if the game had been updated meanwhile.</param>
    public void SaveAndReopen(TimeSpan after = default, string? definitions = null)
    {
        Save();
        if (definitions != null)
            _definitions = Read(definitions);

        Reopen(after);
    }

    /// <summary>As if the game had been killed.</summary>
    public void Reopen(TimeSpan after = default)
    {
        _logic.Dispose();
        Clock.Now += after;
        Open();
    }

    public void Dispose()
    {
        _logic.Dispose();
        _folders.Dispose();
    }

    private void Open()
    {
        Events = new EventManager();
        Saves = new PerFileStateProvider(Events, _config);
        var settings = new CoreLogicSettings
        {
            StateProvider = Saves,
            AllData = _definitions,
            Time = new TimeTool(Clock),
            Seed = ++_starts,
            Log = new EngineLogger(),
            Config = _config,
            EventManager = Events,
        };
        var services = new ServiceCollection().AddSingleton(new LocalizationTool(Languages)).AddSingleton(new StoreUrlOption());
        services.AddSingleton(_ => MakeStore?.Invoke() ?? Store);
        _logic = new CoreLogicManager(_managers == null ? settings : settings with { Classes = _managers }, services);
        if (_logic.FailedToGetManagerServices)
            throw new InvalidOperationException("The managers can't be created: see the log.");

        _logic.SetupManagers();
        _ticks = new TickLoop(_logic.GetTickables(), _logic.Time);
    }

    private static Definitions Read(string changes) => changes == NoChanges ? Unchanged.Value : Read(ChangeDefinitions(changes));

    /// <summary>The game's own definitions with other keys in some of their containers.</summary>
    internal static JObject ChangeDefinitions(string changes)
    {
        var document = JObject.Parse(OwnDefinitions.Value);
        foreach (var (container, keys) in JObject.Parse(changes))
            ((JObject)document["container"]!.Single(element => (string?)element["$type"] == container)).Merge(keys, Replace);

        return document;
    }

    private static Definitions Read(JObject document) =>
        DefinitionsReader.Read(document.ToString(), error => throw new InvalidDataException(error));

    private static readonly JsonMergeSettings Replace = new() { MergeArrayHandling = MergeArrayHandling.Replace };
}

public sealed class ManualClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 3, 10, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}

/// <summary>Fresh folders for one test, gone at its end.</summary>
public sealed class TestFolders : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("embermoor-").FullName;

    public TestFolders() => Folders.Use(_root);

    public void Dispose()
    {
        Preferences.Close();
        Folders.Close();
        Directory.Delete(_root, recursive: true);
    }
}
