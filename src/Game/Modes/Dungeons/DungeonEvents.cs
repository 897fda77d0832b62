namespace Embermoor.Modes.Dungeons;

public readonly record struct StartDungeonBattleEvent(string DungeonId) : IEvent;
public readonly record struct CompleteDungeonBattleEvent(string DungeonId) : IEvent;

/// <param name="Source">The enemy that killed the hero.</param>
public readonly record struct FailDungeonBattleEvent(string DungeonId, string? Source) : IEvent;
