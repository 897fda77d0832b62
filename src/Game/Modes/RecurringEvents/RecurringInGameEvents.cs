/*
 * Carries news from RecurringEventsManager to listeners such as the herald's mark and the events
 * window, which refresh on some of these events.
 */
namespace Embermoor.Modes.RecurringEvents;

public readonly record struct StartRecurringInGameEvent(string EventId) : IEvent;
/// <summary>
/// Pushed once the manager has cleared ActiveEvent and its saved id, so listeners must take the id
/// from here.
/// </summary>
public readonly record struct CompleteRecurringInGameEvent(string EventId) : IEvent;
public readonly record struct StartRecurringInGameEventTask(string TaskId) : IEvent;
public readonly record struct CompleteRecurringInGameEventTask(string TaskId) : IEvent;
public readonly record struct GetRecurringEventAchievementEvent(string Id) : IEvent;
public readonly record struct RecurringEventCurrencyCollected(float Count) : IEvent;
public readonly record struct RecurringEventExchangedEvent(string ExchangeId, int CurrencyExchanged) : IEvent;
