using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Interface;

public class LayoutTests
{
    [Fact]
    public void Nested_groups_are_settled_at_the_end_of_the_frame()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Canvas").Object;
        var list = new SceneObject("List", canvas);
        var column = list.Add<Column>();
        (column.Spacing, column.Padding) = (10, new Edges(5));
        list.Add<FitToContent>();
        var rows = Enumerable.Range(0, 3).Select(_ => AddRow(list, 3)).ToArray();
        host.RunFrames(1);

        Assert.Equal(new Vector2(170 + 10, 3 * 40 + 20 + 10), list.Rectangle!.ShownSize);
        Assert.True(rows[0].Transform.Position.Y > rows[1].Transform.Position.Y);

        // What is switched off or destroyed takes no place, at once for whoever rebuilds.
        rows[0].Active = false;
        rows[1].Destroy();
        AddChild(rows[2]);
        Assert.Equal(180, list.Rectangle.Width);
        Layout.Rebuild(list.Rectangle);
        Assert.Equal(new Vector2(230 + 10, 40 + 10), list.Rectangle.ShownSize);
    }

    [Fact]
    public void A_text_decides_how_high_its_row_is()
    {
        using var host = new HeadlessHost();
        var list = new SceneObject("List", Canvas.Make("Canvas").Object);
        list.Rectangle!.Size = new(300, 500);
        list.Add<Column>().Stretch = true;
        var label = new SceneObject("Text", list).Add<Label>();
        (label.Wrap, label.Text) = (true, "One line");
        var below = AddChild(list).Rectangle!;
        host.RunFrames(1);
        var (height, place) = (label.Rectangle.Height, below.Position.Y);

        label.Text = "So many words that they need more than a single line of this width";
        host.RunFrames(1);
        Assert.Equal(300, label.Rectangle.Width);
        Assert.True(label.Rectangle.Height > height * 2);
        Assert.Equal(place - (label.Rectangle.Height - height), below.Position.Y, 0.01f);
    }

    [Fact]
    public void A_share_takes_what_the_others_leave()
    {
        using var host = new HeadlessHost();
        var row = new SceneObject("Row", Canvas.Make("Canvas").Object);
        row.Rectangle!.Size = new(400, 60);
        row.Add<Row>().Spacing = 10;
        AddChild(row);
        var rest = AddChild(row);
        rest.Add<LayoutElement>().Share = 1;
        AddChild(row);
        host.RunFrames(2);
        Assert.Equal(400 - 2 * 60, rest.Rectangle!.Width);
        row.Rectangle.Size = new(500, 60);
        host.RunFrames(1);
        Assert.Equal(500 - 2 * 60, rest.Rectangle.Width);

        // Passed over by the row until its own wishes are switched off.
        var element = rest.Get<LayoutElement>()!;
        element.Ignored = true;
        host.RunFrames(1);
        var alone = row.Children[2].Transform.Position.X;
        element.Enabled = false;
        host.RunFrames(1);
        Assert.NotEqual(alone, row.Children[2].Transform.Position.X);
    }

    [Fact]
    public void A_row_that_closes_up_keeps_its_children_within_its_width()
    {
        using var host = new HeadlessHost();
        var row = AddRow(Canvas.Make("Canvas").Object, 2);
        (row.Rectangle!.Size, row.Get<Row>()!.ClosesUp) = (new(120, 60), true);
        host.RunFrames(1);
        Assert.Equal([0, 60], Places());

        AddChild(row);
        host.RunFrames(1);
        Assert.Equal([0, 35, 70], Places());

        IEnumerable<float> Places() => row.Children.Select(child => child.Transform.Position.X - row.Children[0].Transform.Position.X);
    }

    private static SceneObject AddRow(SceneObject list, int count)
    {
        var row = new SceneObject("Row", list);
        row.Add<Row>().Spacing = 10;
        for (var i = 0; i < count; i++)
            AddChild(row);
        return row;
    }

    private static SceneObject AddChild(SceneObject row)
    {
        var child = new SceneObject("Child", row);
        child.Rectangle!.Size = new(50, 40);
        return child;
    }
}
