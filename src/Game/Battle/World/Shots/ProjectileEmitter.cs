using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots;

/// <summary>A muzzle of a shooter.</summary>
public sealed class ProjectileEmitter : Component
{
    [Content] private string _id = "";
    [Content] private float _radius = 0;

    public string ID => _id;
    public Vector3 Position => Transform.Position;

    /// <summary>A random position within the emitter's radius, at the same height.</summary>
    public Vector3 EmitPosition
    {
        get
        {
            if (_radius == 0)
                return Position;

            var place = VisualRandom.InUnitCircle() * _radius;
            return Position + new Vector3(place.X, 0, place.Y);
        }
    }
}
