using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Core.Texts;

/// <summary>The tables of texts. Each is read when its language is first used.</summary>
public sealed class LocalizationTool(LocalizationConfig config)
{
    private readonly Dictionary<Language, Dictionary<string, string>> _tables = [];
    private Dictionary<string, string> _current = [];

    public LocalizationConfig Config => config;
    public Language CurrentLanguage { get; private set; } = Language.Unknown;
    public IReadOnlyList<Language> AllowedLanguages { get; } = [.. config.AvailableLocalizations.Select(info => info.Language).Distinct()];

    public bool IsLanguageAvailable(Language language) => config.Find(language) != null;

    public void Initialize(Language language)
    {
        (_current, CurrentLanguage) = (GetTable(language), language);
        PluralFormatter.SetDecimalMark(config.Find(language)!.DecimalMark);
    }

    /// <summary>The text of a key in the current language. If it is missing, the key itself is returned.</summary>
    public string GetTranslation(string key)
    {
        if (_current.TryGetValue(key, out var text))
            return text;

        Debug.LogWarning($"There is no {CurrentLanguage} text for '{key}'");
        return key;
    }

    public bool HasTranslation(string key) => _current.ContainsKey(key);

    private Dictionary<string, string> GetTable(Language language)
    {
        if (_tables.TryGetValue(language, out var table))
            return table;

        var text = File.ReadAllText(Path.Combine(Folders.Content, config.Find(language)!.File));
        return _tables[language] = JsonConvert.DeserializeObject<Dictionary<string, string>>(text)!;
    }
}
