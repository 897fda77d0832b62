using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>Turns a person's figure into its ghost: pale, half transparent, and with a tail for legs.</summary>
public sealed class GhostSkin : Component
{
    /// <summary>Changes to the figure's palette. What the figure colours without it, such as a hat, keeps its colour.</summary>
    [Content(Required = true)] private string _colours = "";
    [Content(Required = true)] private Template _tail = null!;

    /// <summary>Call it while the object is inactive: its animator looks for the parts when it is switched on.</summary>
    public void Wear(Template figure)
    {
        var shape = figure.Spawn(Object);
        shape.Get<Palette>()!.Changes = _colours;
        shape.Find("LegL")!.Active = shape.Find("LegR")!.Active = false;
        _tail.Spawn(shape.Find("Body"));
        foreach (var part in shape.GetAllInChildren<MeshPart>(inactiveToo: true))
            part.Layer = MeshLayer.Ghost;
    }
}
