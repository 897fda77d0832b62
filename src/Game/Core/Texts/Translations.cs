using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Core.Texts;

/// <summary>Shortcuts to the translated texts for views.</summary>
public static class Translations
{
    /// <param name="arguments">Take the places of {0}, {1} and so on.</param>
    public static string Get(string key, params ReadOnlySpan<object?> arguments) => arguments.IsEmpty
        ? GameCore.Instance.Localization.GetTranslation(key)
        : GameCore.Instance.Localization.GetTranslation(key, arguments);

    /// <summary>Shows a text that is already translated. Removes the text key that the label may have from its template.</summary>
    public static void SetTranslatedText(this Label label, string text)
    {
        label.Get<LocalizationText>()?.ChangeLocalizationKey("");
        label.Text = text;
    }
}
