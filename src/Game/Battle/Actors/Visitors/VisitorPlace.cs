using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>Where a visitor stands. A chapter has two for each: beside the gate or lair, and in the hub for one who is still owed.</summary>
public sealed class VisitorPlace : Component
{
    [Content(Required = true)] public NpcType Npc { get; set; }
    public bool IsInHub { get; set; }
}
