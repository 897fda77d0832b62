using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>Offers one language under the name that its speakers know.</summary>
public sealed class LanguageSelectButton : Component
{
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Label _languageName = null!;
    [Content(Required = true)] private SceneObject _chosenMark = null!;

    private LocalizationManager _localization = null!;
    private Language _representedLanguage;

    public void Setup(LocalizationManager localization, Language language)
    {
        (_localization, _representedLanguage) = (localization, language);
        _languageName.Text = localization.GetNameOfLanguage(language);
        _button.OnClick += () => localization.SwitchLanguage(language);
        localization.OnLocalizationChanged += ActualizeAppearance;
        ActualizeAppearance();
    }

    protected override void OnDestroyed() => _localization.OnLocalizationChanged -= ActualizeAppearance;

    private void ActualizeAppearance() => _chosenMark.Active = _localization.CurrentLanguage == _representedLanguage;
}
