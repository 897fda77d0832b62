namespace Embermoor.Modes;

/// <summary>A dungeon, the waves or a duel has begun or ended.</summary>
public readonly record struct BattleModesChangedEvent : IEvent;
