using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Services.Monetisation.Store.Practice;

public static class MarksText
{
    /// <summary>"1 mark", "5 marks", in the player's language.</summary>
    public static string Of(int marks, LocalizationManager texts) =>
        texts.GetTranslation(KeyOf(marks, texts.CurrentLanguage), marks);

    private static string KeyOf(int marks, Language language)
    {
        if (language != Language.Russian)
            return marks == 1 ? LocalizationKeys.Store.MarksOne : LocalizationKeys.Store.MarksMany;

        return (marks % 100, marks % 10) switch
        {
            ( >= 11 and <= 14, _) => LocalizationKeys.Store.MarksMany,
            (_, 1) => LocalizationKeys.Store.MarksOne,
            (_, >= 2 and <= 4) => LocalizationKeys.Store.MarksFew,
            _ => LocalizationKeys.Store.MarksMany,
        };
    }
}
