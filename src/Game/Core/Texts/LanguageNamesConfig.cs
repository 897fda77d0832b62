using Embermoor.Engine;

namespace Embermoor.Core.Texts;

/// <summary>The text key of each language's name.</summary>
public sealed class LanguageNamesConfig : Asset
{
    private Dictionary<Language, string>? _keys;

    public List<LanguageName> LanguageNames { get; set; } = [];

    /// <summary>The text key of a language's name. Empty, with an error in the log, if the language has no entry.</summary>
    public string GetLocalizationKeyForNameOfLanguage(Language language)
    {
        if ((_keys ??= IndexKeys()).TryGetValue(language, out var key))
            return key;

        Debug.LogError($"{language} has no entry among the language names");
        return "";
    }

    private Dictionary<Language, string> IndexKeys()
    {
        var keys = new Dictionary<Language, string>();
        foreach (var name in LanguageNames)
        {
            if (!keys.TryAdd(name.Language, name.LocalizationKey))
                Debug.LogError($"{name.Language} is listed twice among the language names");
        }

        return keys;
    }
}

[Content]
public sealed class LanguageName
{
    public Language Language { get; set; }
    public string LocalizationKey { get; set; } = "";
}
