using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Core.Texts;

/// <summary>Gives every text that a player reads, in the language they chose.</summary>
public sealed class LocalizationManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<LocalizationManagerState>(state, log, eventManager)
{
    private const Language DefaultLanguage = Language.English;

    private readonly LocalizationTool _localizationTool = new(Folders.Content);

    /// <summary>Every text on the screen has to be asked for anew.</summary>
    public event Action? OnLocalizationChanged;

    public Language CurrentLanguage => _state.CurrentLanguage;
    public IReadOnlyCollection<Language> AllowedLanguages => _localizationTool.AllowedLanguages;

    public string GetTranslation(string key) => _localizationTool.GetTranslation(key);
    public string GetTranslation(Rarity rarity) => GetTranslation(LocalizationKeys.Meta.Inventory.RarityKey(rarity));

    /// <param name="arguments">Take the places of {0}, {1} and so on.</param>
    public string GetTranslation(string key, params ReadOnlySpan<object?> arguments) => string.Format(null, GetTranslation(key), arguments);

    public void SwitchLanguage(Language language)
    {
        if (language != CurrentLanguage && _localizationTool.IsLanguageAvailable(language))
            Initialize(language);
    }

    public override void Dispose() => OnLocalizationChanged = null;

    protected override void CreateNewState() => _state = new LocalizationManagerState { CurrentLanguage = Available(Device.Language) };
    protected override void OnStateLoaded() => Initialize(Available(CurrentLanguage));

    private Language Available(Language language) => _localizationTool.IsLanguageAvailable(language) ? language : DefaultLanguage;

    private void Initialize(Language language)
    {
        _state.CurrentLanguage = language;
        Save();
        _localizationTool.Initialize(language);
        OnLocalizationChanged?.Invoke();
    }
}

public sealed class LocalizationManagerState : TrackingState
{
    [JsonProperty("_currentLanguage")]
    public Language CurrentLanguage { get; set; }
}
