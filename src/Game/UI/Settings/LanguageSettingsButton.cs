using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>Names the current language, and opens the window in which the player chooses another.</summary>
public sealed class LanguageSettingsButton : Component
{
    [Content(Required = true)] private LanguageNamesConfig _languageNamesConfig = null!;
    [Content(Required = true)] private Label _buttonText = null!;
    [Content(Required = true)] private LanguageSelectWindow _popUpWindow = null!;

    private static LocalizationManager Localization => GameCore.Instance.Localization;

    protected override void OnCreated() => Get<Button>()!.OnClick += _popUpWindow.ShowRequest;

    protected override void OnEnabled()
    {
        ActualizeButtonText();
        Localization.OnLocalizationChanged += ActualizeButtonText;
    }

    protected override void OnDisabled()
    {
        if (!Application.IsQuitting)
            Localization.OnLocalizationChanged -= ActualizeButtonText;
    }

    private void ActualizeButtonText() =>
        Localization.Translate(_buttonText, _languageNamesConfig.GetLocalizationKeyForNameOfLanguage(Localization.CurrentLanguage));
}
