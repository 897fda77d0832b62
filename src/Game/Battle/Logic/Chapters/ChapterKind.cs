namespace Embermoor.Battle.Logic.Chapters;

public enum ChapterKind { Normal, Heroic }
