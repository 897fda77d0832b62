using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Physics;

/// <summary>Small worlds for the tests of the physics.</summary>
internal static class Pieces
{
    public static BoxCollider Wall(float x, float z, float wide, float deep, float yaw = 0, string layer = "Obstacle")
    {
        var o = new SceneObject("wall") { Layer = LayerTable.Number(layer) };
        o.Transform.SetPositionAndRotation(new Vector3(x, 0, z), Rotations.Yaw(yaw));
        var box = o.Add<BoxCollider>();
        box.Size = new Vector3(wide, 2, deep);
        return box;
    }

    public static Body Walker(float x, float z, string layer = "Enemy")
    {
        var o = new SceneObject("walker") { Layer = LayerTable.Number(layer) };
        o.Transform.Position = new Vector3(x, 0, z);
        o.Add<CapsuleCollider>().Radius = 0.4f;
        return o.Add<Body>();
    }

    public static SphereCollider Ball(float x, float z, float radius, string layer, bool zone = false)
    {
        var o = new SceneObject("ball") { Layer = LayerTable.Number(layer) };
        o.Transform.Position = new Vector3(x, 0, z);
        var ball = o.Add<SphereCollider>();
        (ball.Radius, ball.Zone) = (radius, zone);
        return ball;
    }
}

/// <summary>Writes down what it hears.</summary>
internal sealed class Ear : Component, IZoneListener, ITouchListener, IWallListener
{
    public List<string> Heard { get; } = [];
    public Vector3 Normal { get; private set; }

    public string Taken()
    {
        var text = string.Join(" ", Heard);
        Heard.Clear();
        return text;
    }

    public void OnZoneEnter(Collider other) => Heard.Add($"+{other.Name}");
    public void OnZoneExit(Collider other) => Heard.Add($"-{other.Name}");
    public void OnTouchEnter(Collider other) => Heard.Add($"touch+{other.Name}");
    public void OnTouchExit(Collider other) => Heard.Add($"touch-{other.Name}");

    public void OnWall(Collider wall, Vector3 normal)
    {
        Heard.Add($"wall:{wall.Name}");
        Normal = normal;
    }
}
