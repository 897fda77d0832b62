namespace Embermoor.Battle.Logic.Run;

public enum ChapterKind { Normal, Heroic }
