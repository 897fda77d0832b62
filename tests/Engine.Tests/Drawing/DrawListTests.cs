using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Drawing;

public class DrawListTests
{
    [Fact]
    public void Its_length_depends_on_kinds_and_not_on_how_many_there_are()
    {
        using var host = new HeadlessHost();
        Look(at: Vector3.Zero);
        Mesh head = Ball(), body = Ball();
        for (var i = 0; i < 10; i++)
            Show(head, body);
        var few = Rendering.CountBatches();

        for (var i = 0; i < 90; i++)
            Show(head, body);

        Assert.Equal(2, few);
        Assert.Equal(few, Rendering.CountBatches());
        Assert.Equal(200, Runtime.Current.DrawSources.List.Matrices.Length);
    }

    [Fact]
    public void A_look_is_packed_into_the_matrices_of_all_its_parts()
    {
        using var host = new HeadlessHost();
        Look(at: Vector3.Zero);
        var mesh = Ball();
        var plain = Show(mesh);
        var elite = Show(mesh);
        elite.Transform.LocalPosition = new Vector3(1, 0, 2);
        var look = elite.Add<Look>();
        (look.Line, look.Flash, look.Tint) = (LineColour.Elite, 0.5f, new Colour(1, 0, 0));
        Rendering.CountBatches();

        var places = Runtime.Current.DrawSources.List.Matrices;
        Assert.Equal(plain.Transform.World, places[0]);
        Assert.Equal(new Vector3(1, 0, 2), places[1].Translation);
        Assert.Equal((63 << 18 | 63, 2.495f, 0f, 1f), (places[1].M14, places[1].M24, places[1].M34, places[1].M44));

        look.Dissolve = 0.25f;
        Rendering.CountBatches();
        Assert.Equal((1, 1), (Runtime.Current.DrawSources.List.Entries[0].Opaque, Runtime.Current.DrawSources.List.Entries[0].Fading));

        look.Enabled = false;
        Rendering.CountBatches();
        Assert.Equal(2, Runtime.Current.DrawSources.List.Entries[0].Opaque);
    }

    [Fact]
    public void What_a_camera_cannot_see_is_left_out()
    {
        using var host = new HeadlessHost();
        var camera = Look(at: Vector3.Zero);
        var mesh = Ball();
        var hidden = Show(mesh);
        var far = Show(mesh);
        far.Transform.LocalPosition = new Vector3(100, 0, 0);
        hidden.Children[0].Layer = 7;
        camera.Mask = ~new LayerMask(1 << 7);

        Assert.Equal(0, Rendering.CountBatches());
        camera.Mask = LayerMask.All;
        Assert.Equal(1, Rendering.CountBatches());
        hidden.Active = false;
        Assert.Equal(0, Rendering.CountBatches());
    }

    [Fact]
    public void Scenery_before_what_the_camera_follows_is_seen_through()
    {
        using var host = new HeadlessHost();
        Look(at: Vector3.Zero).Subject = Vector3.UnitY;
        SceneObject before = Show(Ball()), behind = Show(Ball()), beside = Show(Ball()), monster = Show(Ball());
        before.Transform.LocalPosition = monster.Transform.LocalPosition = new Vector3(0, 4, -2);
        behind.Transform.LocalPosition = new Vector3(0, 0, 1);
        beside.Transform.LocalPosition = new Vector3(2, 4, -2);
        monster.Children[0].Get<MeshPart>()!.Line = true;

        Rendering.CountBatches();

        var list = Runtime.Current.DrawSources.List;
        Assert.Equal([before.Transform.Position], list.Entries.Where(entry => entry.Fading > 0)
            .Select(entry => list.Matrices[entry.First].Translation));
    }

    [Fact]
    public void Who_may_not_be_hidden_is_listed_again_nearer_to_the_eye_and_where_he_stands()
    {
        using var host = new HeadlessHost();
        var eye = Look(at: Vector3.Zero).Transform.Position;
        var mesh = Ball();
        SceneObject hero = Show(mesh), boss = Show(mesh), wolf = Show(mesh);
        boss.Transform.LocalPosition = new Vector3(1, 0, 0);
        wolf.Transform.LocalPosition = new Vector3(2, 0, 0);
        (hero.Add<Look>().Foreground, boss.Add<Look>().Foreground) = (6, 3);
        hero.Get<Look>()!.IsOverFigures = true;
        Rendering.CountBatches();

        var list = Runtime.Current.DrawSources.List;
        var entry = Assert.Single(list.Entries);
        Assert.Equal((3, 2, 1), (entry.Opaque, entry.Foremost, entry.OverFigures));
        Assert.Equal(6, Nearer(hero, entry.FirstRaised), 0.01f);
        Assert.Equal(0, Nearer(hero, entry.FirstOverFigures), 0.01f);
        Assert.Equal(3, Nearer(boss, entry.FirstForemost), 0.01f);

        float Nearer(SceneObject figure, int place) =>
            Vector3.Distance(eye, figure.Transform.Position) - Vector3.Distance(eye, list.Matrices[place].Translation);
    }

    [Fact]
    public void A_kind_is_forgotten_with_its_last_part()
    {
        using var host = new HeadlessHost();
        Look(at: Vector3.Zero);
        var (mesh, gone) = (Ball(), Show(Ball()));
        var hidden = Show(mesh);
        hidden.Active = false;
        gone.Destroy();
        host.RunFrames(1);
        Content.ReleaseUnused();
        Assert.Empty(Runtime.Current.DrawSources.Batches);

        hidden.Active = true;
        Assert.Equal(1, Rendering.CountBatches());
    }

    private static Camera Look(Vector3 at)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPositionAndRotation(at + new Vector3(0, 16, -9.7f), Rotations.FromAngles(new Vector3(58.8f, 0, 0)));
        return camera;
    }

    private static Mesh Ball() => new() { Shapes = [new Ball { Colour = "#FFFFFF", Size = Vector3.One }] };

    private static SceneObject Show(params Mesh[] meshes)
    {
        var figure = new SceneObject("Figure");
        foreach (var mesh in meshes)
            new SceneObject("Part", figure).Add<MeshPart>().Mesh = mesh;
        return figure;
    }
}
