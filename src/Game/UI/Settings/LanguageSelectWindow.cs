using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.UI.Settings;

/// <summary>Lets the player choose the game's language.</summary>
public sealed class LanguageSelectWindow : FramedPopUp
{
    [Content(Required = true)] private ListView _languages = null!;

    private static LocalizationManager Localization => GameCore.Instance.Localization;

    protected override void Refresh() => _languages.Fill(
        Localization.AllowedLanguages,
        (LanguageSelectButton button, Language language) => button.Show(language),
        onClick: Localization.SwitchLanguage);
}
