namespace Embermoor.Battle.Logic.Chapters;

public readonly record struct ChapterChangedEvent(string ChapterId) : IEvent;
