using Embermoor.Battle.Logic.Visitors;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>Developers call a visitor.</summary>
public readonly record struct ShowNpcEvent_Debug(NpcType NpcType) : IEvent;
