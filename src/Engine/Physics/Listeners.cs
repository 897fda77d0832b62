using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Notified when solid colliders enter or leave the trigger zones of its object.</summary>
/// <remarks>There is no exit event when either side is disabled or destroyed: the pair is dropped, and enters again later.</remarks>
public interface IZoneListener
{
    void OnZoneEnter(Collider other) { }
    void OnZoneExit(Collider other) { }
}

/// <summary>Notified of solid colliders that touch those of its object without blocking them.</summary>
public interface ITouchListener
{
    void OnTouchEnter(Collider other) { }
    void OnTouchExit(Collider other) { }
}

/// <summary>Notified, on a body's object, in every step in which the body presses against something that blocks it.</summary>
public interface IWallListener
{
    /// <param name="normal">Horizontal, pointing away from the obstacle.</param>
    void OnWall(Collider wall, Vector3 normal);
}
