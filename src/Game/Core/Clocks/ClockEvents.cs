namespace Embermoor.Core.Clocks;

public readonly record struct LifetimeEvent(long Minutes, long SessionDurationMinutes) : IEvent;
public readonly record struct ArenaLifetimeEvent(long Minutes) : IEvent;

// Start and end of an arena fight. The minutes played in the arena are also counted separately.
public readonly record struct StartArenaBattle : IEvent;
public readonly record struct FinishArenaBattle(bool HasPlayerWin) : IEvent;
