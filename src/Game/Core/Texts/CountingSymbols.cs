using System.Globalization;
using System.Text.RegularExpressions;
using Embermoor.Engine;

namespace Embermoor.Core.Texts;

public interface IText
{
    string Text { get; }
    string Path { get; }
    string LocalizationKey { get; }
}

/// <summary>The text of a label, with the label's path in the scene and its text key, for translators.</summary>
public sealed class CountingSymbolsText(Label label) : IText
{
    public string Text => label.Text;
    public string Path { get; } = PathOf(label.Object);
    public string LocalizationKey { get; } = label.Get<LocalizationText>()?.Key ?? "";

    private static string PathOf(SceneObject child) => child.Parent is { } parent ? $"{PathOf(parent)}->{child.Name}" : child.Name;
}

/// <summary>How many symbols of a text are visible: tags count as none, an inline sprite as one.</summary>
public sealed partial class CountingSymbolsTextInfo
{
    private readonly IText _source;
    private readonly List<string> _richTexts = [];

    public CountingSymbolsTextInfo(IText text)
    {
        _source = text;
        var sprites = 0;
        var withoutPairs = TagPair().Replace(text.Text, pair =>
        {
            _richTexts.Add(pair.Value);
            return pair.Groups[1].Value;
        });
        Text = Tag().Replace(withoutPairs, tag =>
        {
            _richTexts.Add(tag.Value);
            sprites += tag.Value.Contains("sprite", StringComparison.OrdinalIgnoreCase) ? 1 : 0;
            return "";
        });
        TextLength = Text.Length + sprites;
    }

    public string Path => _source.Path;
    public string LocalizationKey => _source.LocalizationKey;
    public string FullText => _source.Text;
    public int FullTextLength => FullText.Length;

    /// <summary>The text without its tags.</summary>
    public string Text { get; }
    public int TextLength { get; }
    public IReadOnlyList<string> RichTexts => _richTexts;
    public string[] RowData => [LocalizationKey, Path, TextLength.ToString(CultureInfo.InvariantCulture), FullText];

    public string GetJoinRichText() => string.Join(';', _richTexts);

    /// <summary>
    /// Matches an opening tag with its closing tag and the text between them. A sprite has no closing tag: two sprites in a row are two
    /// symbols.
    /// </summary>
    [GeneratedRegex(@"<(?!sprite)[^>]*>(.*?)<\s*/[^>]*>", RegexOptions.IgnoreCase)]
    private static partial Regex TagPair();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();
}
