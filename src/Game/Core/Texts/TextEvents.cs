namespace Embermoor.Core.Texts;

/// <param name="Arguments">Take the places of {0}, {1} and so on in the description.</param>
public readonly record struct TextPopupEvent(
    string TitleLocalizationKey, string DescriptionLocalizationKey, params object?[] Arguments) : IEvent;
