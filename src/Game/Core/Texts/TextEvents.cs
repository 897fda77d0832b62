namespace Embermoor.Core.Texts;

public readonly record struct TextPopupEvent(string TitleLocalizationKey, string DescriptionLocalizationKey) : IEvent;
