using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Bundles;
using Newtonsoft.Json;

namespace Embermoor.Core.Texts;

/// <summary>Gives every text that a player reads, in the language they chose.</summary>
public sealed class LocalizationManager(
    IStateProvider state, ILog log, EventManager eventManager, LocalizationTool localizationTool, AssetBundlesLoader bundles)
    : StateManager<LocalizationManagerState>(state, log, eventManager)
{
    private const Language DefaultLanguage = Language.English;

    /// <summary>Every text on the screen has to be asked for anew.</summary>
    public event Action? OnLocalizationChanged;

    public Language CurrentLanguage => _state.CurrentLanguage;
    public IReadOnlyCollection<Language> AllowedLanguages => localizationTool.AllowedLanguages;

    public string GetNameOfLanguage(Language language) => localizationTool.GetNameOfLanguage(language);
    public string GetTranslation(string key) => localizationTool.GetTranslation(key);

    /// <param name="arguments">Take the places of {0}, {1} and so on.</param>
    public string GetTranslation(string key, params ReadOnlySpan<object?> arguments) => string.Format(null, GetTranslation(key), arguments);

    public void SwitchLanguage(Language language)
    {
        if (language != CurrentLanguage && localizationTool.IsLanguageAvailable(language))
            Initialize(language);
    }

    public override void Dispose() => OnLocalizationChanged = null;

    /// <summary>The system's language, where the game speaks it.</summary>
    public static Language FindLanguage(LocalizationTool texts) => Available(Device.Language, texts);

    /// <summary>For whoever speaks before the managers are there: what the player chose last, or else the system's language.</summary>
    public static Language FindLanguage(IStateProvider states, LocalizationTool texts) =>
        Available(states.TryGetState<LocalizationManagerState>(typeof(LocalizationManager), out var saved) ? saved.CurrentLanguage : Device.Language, texts);

    protected override void CreateNewState() => _state = new LocalizationManagerState { CurrentLanguage = Device.Language };
    protected override void OnStateLoaded() => Initialize(Available(CurrentLanguage, localizationTool));

    private static Language Available(Language language, LocalizationTool texts) => texts.IsLanguageAvailable(language) ? language : DefaultLanguage;

    private void Initialize(Language language)
    {
        _state.CurrentLanguage = language;
        Save();
        localizationTool.Initialize(language);
        OnLocalizationChanged?.Invoke();
        FetchFontAsync($"Font{language}").Forget();
    }

    /// <summary>A language whose letters the game's fonts lack can have a font among the downloads: "FontJapanese".</summary>
    private async Task FetchFontAsync(string name)
    {
        if (!bundles.Exist(name) || Fonts.Body.Fallbacks.Any(known => known.Name == name))
            return;

        await bundles.PreloadAsync(name);
        if (!bundles.IsDownloaded(name) || await bundles.LoadAsync<Font>(name) is not { } font)
            return;

        bundles.Unload(false);
        foreach (var own in new[] { Fonts.Head, Fonts.Body })
            own.Fallbacks = [.. own.Fallbacks, font];

        OnLocalizationChanged?.Invoke();
    }
}

public sealed class LocalizationManagerState : TrackingState
{
    [JsonProperty("_currentLanguage")]
    public Language CurrentLanguage { get; set; }
}
