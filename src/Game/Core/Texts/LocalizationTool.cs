using System.Globalization;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Core.Texts;

/// <summary>The tables of texts. A language is there when its file is: "texts.de.json" makes the game speak German.</summary>
public sealed class LocalizationTool
{
    private readonly SortedDictionary<Language, string> _files = [];
    private readonly Dictionary<Language, Dictionary<string, string>> _tables = [];
    private Dictionary<string, string> _current = [];

    public LocalizationTool(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "texts.*.json"))
            _files[LanguageOf(file)] = file;
    }

    public Language CurrentLanguage { get; private set; } = Language.Unknown;
    public IReadOnlyCollection<Language> AllowedLanguages => _files.Keys;

    public bool IsLanguageAvailable(Language language) => _files.ContainsKey(language);

    public void Initialize(Language language) => (_current, CurrentLanguage) = (GetTable(language), language);

    /// <summary>As its speakers write it.</summary>
    public string GetNameOfLanguage(Language language) => GetTable(language)[LocalizationKeys.LanguageName];

    /// <summary>A text that is missing shows its key.</summary>
    public string GetTranslation(string key)
    {
        if (_current.TryGetValue(key, out var text))
            return text;

        Debug.LogWarning($"There is no {CurrentLanguage} text for '{key}'");
        return key;
    }

    private Dictionary<string, string> GetTable(Language language)
    {
        if (!_tables.TryGetValue(language, out var table))
            _tables[language] = table = JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(_files[language]))!;

        return table;
    }

    private static Language LanguageOf(string file) => SystemLanguage.Of(new CultureInfo(Path.GetFileName(file).Split('.')[1]));
}
