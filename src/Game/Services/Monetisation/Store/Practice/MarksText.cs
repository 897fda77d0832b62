using Embermoor.Core.Texts;

namespace Embermoor.Services.Monetisation.Store.Practice;

public static class MarksText
{
    /// <summary>"1 mark", "5 marks", in the player's language.</summary>
    public static string Of(int marks, LocalizationManager texts) => texts.GetTranslation(LocalizationKeys.Store.Marks, marks);
}
