using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>Turns a person's figure into its ghost: pale, half transparent, and with a tail for legs.</summary>
public sealed class GhostSkin : Component
{
    /// <summary>
    /// Colours that replace those of the figure's palette, such as <c>coat #F4C868, skin #FFF4D8</c>. Those that aren't named stay.
    /// </summary>
    [Content(Required = true)] private string _colours = "";
    [Content(Required = true)] private Template _tail = null!;

    /// <summary>
    /// Builds the ghost from a person's figure. Call this while the object is inactive, since its animator looks for the parts when it is
    /// switched on.
    /// </summary>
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
