using Embermoor.Engine;

namespace Embermoor.Core.Texts;

/// <summary>The languages of the game, in the order in which they are offered.</summary>
public sealed class LocalizationConfig : Asset
{
    public List<LocalizationAssetInfo> AvailableLocalizations { get; set; } = [];

    public static LocalizationConfig Load() =>
        Content.Load<LocalizationConfig>(nameof(LocalizationConfig)) ?? throw new InvalidDataException("The list of languages is missing.");

    /// <summary>The entry of a language, or null if the game doesn't have that language.</summary>
    public LocalizationAssetInfo? Find(Language language) => AvailableLocalizations.Find(info => info.Language == language);

    public string GetFontAssetNameForLocalization(Language language) => Find(language)?.RequiredFont ?? "";

    public List<string> GetBundledFontAssetsList() =>
        [.. AvailableLocalizations.Select(info => info.RequiredFont).Where(font => font != "").Distinct()];
}

[Content]
public sealed class LocalizationAssetInfo
{
    public Language Language { get; set; }

    /// <summary>The file with the language's texts, relative to the content folder: "texts.en.json".</summary>
    public string File { get; set; } = "";

    /// <summary>What stands before the decimals of a number.</summary>
    public string DecimalMark { get; set; } = ".";

    /// <summary>The name of a downloadable font, for letters that the game's own fonts lack. Empty if those are enough.</summary>
    public string RequiredFont { get; set; } = "";

    /// <summary>The language's name as an image, so that it can be read before its font is downloaded.</summary>
    public VectorImage? DefaultSprite { get; set; }
}
