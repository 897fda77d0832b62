using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>
/// The place where a visitor stands: beside a gate or lair, or in the settlement if he still waits for an answer after the chapter was
/// loaded again.
/// </summary>
public sealed class VisitorPlace : Component
{
    [Content(Required = true)] public NpcType Npc { get; set; }
    public bool IsInHub { get; set; }
}
