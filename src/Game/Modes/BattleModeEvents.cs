namespace Embermoor.Modes;

/// <summary>Pushed when a dungeon, the waves, a duel or the fight with the pinata has begun or ended.</summary>
public readonly record struct BattleModesChangedEvent : IEvent;
