using Embermoor.Core.Texts;

namespace Embermoor.Services.Monetisation.Store.Practice;

public static class MarksText
{
    /// <summary>A number of marks in the player's language, such as "1 mark" or "5 marks".</summary>
    public static string Of(int marks, LocalizationManager texts) => texts.GetTranslation(LocalizationKeys.Store.Marks, marks);
}
