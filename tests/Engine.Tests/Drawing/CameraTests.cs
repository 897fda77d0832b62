using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Drawing;

public class CameraTests
{
    [Theory]
    [InlineData(false, 0, 1)]
    [InlineData(false, 6, 0.7f)]
    [InlineData(true, 0, 1)]
    public void A_point_is_found_again_through_its_place_on_the_screen(bool flat, float fullSize, float zoom)
    {
        using var host = new HeadlessHost();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPositionAndRotation(new Vector3(3, 16, -9.7f), Rotations.FromAngles(new Vector3(58, 20, 0)));
        (camera.Orthographic, camera.FullSize, camera.Size, camera.Area) = (flat, fullSize, 6 * zoom, new Vector4(0.25f, 0, 0.5f, 1));
        var point = new Vector3(4, 0, 1.5f);

        var ray = camera.RayThrough(camera.ToScreen(point));

        Assert.Equal(0, Vector3.Distance(point, ray.OnGround!.Value), 3);
    }

    [Fact]
    public void The_screen_shows_the_world_the_right_way_round()
    {
        using var host = new HeadlessHost();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPositionAndRotation(new Vector3(0, 16, -9.7f), Rotations.FromAngles(new Vector3(58.8f, 0, 0)));
        (camera.FullSize, camera.Size) = (5, 5);
        var middle = camera.ToScreen(Vector3.Zero);
        var right = camera.ToScreen(Vector3.UnitX);

        Assert.Equal(Screen.Size / 2, middle, (a, b) => Vector2.Distance(a, b) < 2);
        Assert.True(right.X > middle.X && camera.ToScreen(Vector3.UnitZ).Y > middle.Y && camera.ToScreen(Vector3.UnitY).Y > middle.Y);

        camera.Size = 2.5f;
        Assert.Equal(2 * (right.X - middle.X), camera.ToScreen(Vector3.UnitX).X - middle.X, 1);
    }
}
