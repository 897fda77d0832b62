using Embermoor.Battle.Logic.Visitors;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>A developer's cheat asks for a visitor to appear.</summary>
public readonly record struct ShowNpcEvent_Debug(NpcType NpcType) : IEvent;
