using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>Offers one language under the name that its speakers know.</summary>
public sealed class LanguageSelectButton : Component
{
    [Content(Required = true)] private Image _languageNameImage = null!;
    [Content(Required = true)] private SceneObject _chosenMark = null!;

    public Language Language { get; private set; }

    public void Show(Language language)
    {
        var localization = GameCore.Instance.Localization;
        Language = language;
        _languageNameImage.Picture = localization.GetSpriteForLanguage(language);
        _chosenMark.Active = localization.CurrentLanguage == language;
    }
}
