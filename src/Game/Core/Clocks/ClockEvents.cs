namespace Embermoor.Core.Clocks;

public readonly record struct LifetimeEvent(long Minutes, long SessionDurationMinutes) : IEvent;
public readonly record struct ArenaLifetimeEvent(long Minutes) : IEvent;

// The arena's fights, whose minutes are counted apart.
public readonly record struct StartArenaBattle : IEvent;
public readonly record struct FinishArenaBattle(bool HasPlayerWin) : IEvent;
