using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Interface;

public class InterfaceTweenTests
{
    [Fact]
    public void Interface_objects_move_and_fade_while_the_game_stands()
    {
        using var host = new HeadlessHost();
        using var hold = Time.Hold("a window");
        var image = new SceneObject("Image", Canvas.Make("Canvas").Object).Add<Image>();
        image.Rectangle.SlideXTo(60, 1);
        image.Rectangle.SizeTo(new Vector2(10, 20), 1);
        image.FadeTo(0, 1);
        image.Object.Add<Group>().FadeTo(0.5f, 1);
        host.RunSeconds(1.1);
        Assert.Equal((new Vector2(60, 0), new Vector2(10, 20)), (image.Rectangle.AnchoredPosition, image.Rectangle.ShownSize));
        Assert.Equal((0, 0.5f), (image.Alpha, image.Get<Group>()!.Alpha));
    }
}
