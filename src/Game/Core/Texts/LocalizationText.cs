using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Core.Texts;

/// <summary>Shows the text of a key, in the player's language, on the label of the same object.</summary>
[Content(Extends = typeof(Label))]
public sealed class LocalizationText : Component
{
    [Content] private string _key = "";
    [Content] private List<FontInfo> _localizationProperties = [];

    private object?[] _arguments = [];
    private FontInfo? _original;
    private Label? _text;

    public string Key => _key;
    public Label Text => _text ??= Get<Label>() ?? throw new InvalidOperationException($"{this} needs a label beside it.");

    private static LocalizationManager Localization => GameCore.Instance.Localization;

    public void ChangeLocalizationKey(string key)
    {
        _key = key;
        UpdateTranslation();
    }

    /// <param name="arguments">Take the places of {0}, {1} and so on, instead of all earlier ones.</param>
    public void SetLocalizationArgs(params object?[] arguments)
    {
        _arguments = arguments;
        UpdateTranslation();
    }

    public void UpdateTranslation()
    {
        _original ??= new FontInfo { FontSize = Text.Size, LineSpacing = Text.LineSpacing, CharacterSpacing = Text.LetterSpacing };
        _original.ApplyTo(Text);
        _localizationProperties.Find(info => info.Language == Localization.CurrentLanguage)?.ApplyTo(Text);
        if (!string.IsNullOrWhiteSpace(_key))
            Text.Text = _arguments.Length == 0 ? Localization.GetTranslation(_key) : Localization.GetTranslation(_key, _arguments);
    }

    protected override void OnEnabled()
    {
        UpdateTranslation();
        Localization.OnLocalizationChanged += UpdateTranslation;
    }

    protected override void OnDisabled()
    {
        if (!Application.IsQuitting)
            Localization.OnLocalizationChanged -= UpdateTranslation;
    }
}

/// <summary>Font settings of a label for one language. A setting that is left out keeps the label's value.</summary>
[Content]
public sealed class FontInfo
{
    public Language Language { get; set; } = Language.Unknown;
    public float? FontSize { get; set; }
    public float? LineSpacing { get; set; }
    public float? CharacterSpacing { get; set; }

    public void ApplyTo(Label label)
    {
        label.Size = FontSize ?? label.Size;
        label.LineSpacing = LineSpacing ?? label.LineSpacing;
        label.LetterSpacing = CharacterSpacing ?? label.LetterSpacing;
    }
}
