namespace Embermoor.Battle.World.Stage;

public readonly record struct StageLoadedEvent : IEvent;
public readonly record struct GameLoaded(TimeSpan LoadingTime) : IEvent;
public readonly record struct ChapterSceneLoadedEvent : IEvent;
public readonly record struct JoystickEventData(bool IsActive) : IEvent;
public readonly record struct ReturnToBaseEvent : IEvent;
public readonly record struct LeaveFromBaseEvent : IEvent;

/// <summary>The hero has come home and stands idle there for the first time.</summary>
public readonly record struct HeroRestsAtHomeEvent : IEvent;
