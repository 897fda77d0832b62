using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>Where a visitor stands: beside the gate or lair, or in the hub if he is still owed after a load.</summary>
public sealed class VisitorPlace : Component
{
    [Content(Required = true)] public NpcType Npc { get; set; }
    public bool IsInHub { get; set; }
}
