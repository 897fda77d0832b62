using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Lets a sign in the world fade before it slides under the HUD, where nobody could read it.</summary>
public sealed class FadesUnderHud : Component, ILateUpdate
{
    private const float FadeDistance = 30;

    /// <summary>What the HUD covers, from the corners of the screen.</summary>
    private static readonly (Vector2 Corner, Vector2 Size)[] Covered =
    [
        (new(0, 0), new(545, 120)), (new(1, 0), new(235, 235)), (new(1, 1), new(630, 117)), (new(1, 1), new(115, 620)),
        (new(0, 1), new(411, 240)), (new(0, 1), new(5000, 38)),
    ];

    /// <summary>Half the size of the sign on the screen.</summary>
    [Content] private Vector2 _reach = new(90, 27);

    [Content] private List<Group> _groups = [];

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;

        var (place, depth) = (camera.ToScreen(Transform.Position), float.NegativeInfinity);
        foreach (var (corner, size) in Covered)
        {
            var inside = size + _reach - Vector2.Abs(place - corner * Screen.Size);
            depth = Math.Max(depth, Math.Min(inside.X, inside.Y));
        }

        foreach (var group in _groups)
            group.Alpha = Math.Clamp(-depth / FadeDistance, 0, 1);
    }
}
