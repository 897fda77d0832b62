using System.Numerics;

namespace Playtest.Routes;

internal interface IRoute
{
    /// <summary>The direction to walk in. Null when this route leads nowhere at present.</summary>
    Vector2? Next(Vector3 position);
}
