using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Hears which solid colliders are in the zones of its object.</summary>
/// <remarks>Nobody leaves when either side is switched off or destroyed: the pair is forgotten, and enters anew.</remarks>
public interface IZoneListener
{
    void OnZoneEnter(Collider other) { }
    void OnZoneExit(Collider other) { }
}

/// <summary>Hears which solid colliders touch those of its object without blocking them.</summary>
public interface ITouchListener
{
    void OnTouchEnter(Collider other) { }
    void OnTouchExit(Collider other) { }
}

/// <summary>Hears, on a body's object, in every step in which the body presses on something that blocks it.</summary>
public interface IWallListener
{
    /// <param name="normal">Level, away from what blocks.</param>
    void OnWall(Collider wall, Vector3 normal);
}
