using System.Globalization;

namespace Embermoor.Engine;

/// <summary>Finds the system's language.</summary>
public static class SystemLanguage
{
    public static Language Of(CultureInfo culture)
    {
        // "zh-TW" has the parent "zh-Hant", which says how it is written.
        for (var c = culture; c.Name != ""; c = c.Parent)
        {
            if (c.Name is "zh-Hans")
                return Language.ChineseSimplified;
            else if (c.Name is "zh-Hant")
                return Language.ChineseTraditional;
        }

        var name = culture.TwoLetterISOLanguageName switch
        {
            "nb" or "nn" or "no" => "Norwegian",
            "bs" or "hr" or "sh" or "sr" => "SerboCroatian",
            _ => new CultureInfo(culture.TwoLetterISOLanguageName).EnglishName,
        };
        return Enum.TryParse(name, out Language language) && Enum.IsDefined(language) ? language : Language.Unknown;
    }
}
