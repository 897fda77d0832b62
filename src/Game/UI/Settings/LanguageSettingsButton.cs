using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>Names the current language, and opens the window in which the player chooses another.</summary>
public sealed class LanguageSettingsButton : TranslatedView
{
    [Content(Required = true)] private LanguageNamesConfig _languageNamesConfig = null!;
    [Content(Required = true)] private Label _buttonText = null!;
    [Content(Required = true)] private LanguageSelectWindow _popUpWindow = null!;

    protected override void OnCreated() => Get<Button>()!.OnClick += _popUpWindow.ShowRequest;

    protected override void ActualizeText() =>
        Localization.Translate(_buttonText, _languageNamesConfig.GetLocalizationKeyForNameOfLanguage(Localization.CurrentLanguage));
}
