using Embermoor.Engine;

namespace Engine.Tests.Interface;

public class KitTemplateTests
{
    [Fact]
    public void Each_copy_of_a_widget_works_with_its_own_parts()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Canvas").Object;
        var sliders = Enumerable.Range(0, 2).Select(_ => Content.Load<Template>("SlideBar")!.Spawn(canvas).Get<Slider>()!).ToArray();
        (sliders[0].Value, sliders[1].Value) = (0.25f, 0.5f);
        Assert.Equal([0.25f, 0.5f], sliders.Select(s => s.Object.Find("Fill")!.Rectangle!.AnchorMax.X));
    }
}
