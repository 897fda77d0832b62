using Embermoor.Battle.Logic.Chapters;

namespace Embermoor.Battle.Logic.Run;

public readonly record struct BattleStartedEvent(string ChapterId, ChapterKind Mode) : IEvent;
public readonly record struct LevelChangedEvent(int OldLevel, int NewLevel) : IEvent;
