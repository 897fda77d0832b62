using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>Offers one language under the name that its speakers know.</summary>
public sealed class LanguageSelectButton : Component
{
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Image _languageNameImage = null!;
    [Content(Required = true)] private SceneObject _chosenMark = null!;

    private LocalizationManager _localization = null!;

    public Language Language { get; private set; }

    public void Setup(LocalizationManager localization, Language language)
    {
        (_localization, Language) = (localization, language);
        _languageNameImage.Picture = localization.GetSpriteForLanguage(language);
        _button.OnClick += () => localization.SwitchLanguage(language);
        localization.OnLocalizationChanged += ActualizeAppearance;
        ActualizeAppearance();
    }

    protected override void OnDestroyed() => _localization.OnLocalizationChanged -= ActualizeAppearance;

    private void ActualizeAppearance() => _chosenMark.Active = _localization.CurrentLanguage == Language;
}
