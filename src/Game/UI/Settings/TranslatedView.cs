using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>
/// Base class of views that build their text in code. The text is updated when the view is shown and when the language changes.
/// </summary>
public abstract class TranslatedView : Component
{
    protected static LocalizationManager Localization => GameCore.Instance.Localization;

    protected abstract void ActualizeText();

    protected override void OnEnabled()
    {
        ActualizeText();
        Localization.OnLocalizationChanged += ActualizeText;
    }

    protected override void OnDisabled()
    {
        if (!Application.IsQuitting)
            Localization.OnLocalizationChanged -= ActualizeText;
    }
}
