using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Interface;

public class WorldLabelTests
{
    [Fact]
    public void Canvases_and_free_labels_follow_their_object_in_the_world()
    {
        using var host = new HeadlessHost();
        var figure = new SceneObject("Figure");
        var canvas = Canvas.Make("Sign", kind: CanvasKind.World, parent: figure);
        canvas.Transform.LocalScale = new Vector3(0.01f);
        new SceneObject("Picture", canvas.Object).Add<Image>();
        var free = figure.Add<Label>();
        (free.Text, free.Size, free.AlignX) = ("l", 0.5f, AlignX.Left);
        Assert.Equal(Clock.Game, canvas.Clock);

        foreach (var x in new[] { 0, 7 })
        {
            figure.Transform.Position = new Vector3(x, 0, 0);
            Assert.Equal(x - 0.5f, LeftOf(canvas), 0.01f);
            Assert.InRange(LeftOf(free), x - 0.1f, x + 0.1f);
        }
    }

    [Fact]
    public void A_mask_cuts_what_a_canvas_in_the_world_shows()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Sign", kind: CanvasKind.World);
        canvas.Object.Add<Mask>();
        var (inside, outside) = (new SceneObject("Half", canvas.Object), new SceneObject("Gone", canvas.Object));
        inside.Add<Image>();
        outside.Add<Image>();
        (inside.Rectangle!.AnchoredPosition, outside.Rectangle!.AnchoredPosition) = (new Vector2(70, 0), new Vector2(150, 0));

        var quads = new QuadBatch();
        ((IWorldQuads)canvas).Emit(quads, default);

        Assert.Equal(1, quads.Count);
        Assert.Equal((20, 50), (quads.Corners[0].Position.X, quads.Corners[2].Position.X));
    }

    [Fact]
    public void A_group_on_a_canvas_in_the_world_fades_it_out_and_in_again()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Sign", kind: CanvasKind.World);
        var group = canvas.Object.Add<Group>();
        new SceneObject("Picture", canvas.Object).Add<Image>();

        foreach (var alpha in new[] { 1, 0, 1 })
        {
            group.Alpha = alpha;
            var quads = new QuadBatch();
            ((IWorldQuads)canvas).Emit(quads, default);
            Assert.Equal(alpha, quads.Count);
        }
    }

    private static float LeftOf(IWorldQuads source)
    {
        var quads = new QuadBatch();
        source.Emit(quads, default);
        return quads.Corners[0].Position.X;
    }
}
