using System.Numerics;
using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;

namespace Game.Tests.UI;

public class SelectionWidgetTests
{
    [Theory]
    [InlineData(-200, 40, 0)]
    [InlineData(-330, 60, 1)]
    [InlineData(-200, 6, 1)]
    [InlineData(200, 6, 0)]
    public void A_carousel_snaps_to_the_nearest_child_or_goes_one_further_after_a_swipe(float distance, int frames, int selected)
    {
        using var rig = new KitRig();
        var carousel = AddCarousel(rig, rig.Root);
        var start = HeadlessHost.CentreOf(carousel.Object);
        rig.Host.Drag(start, start + new Vector2(distance, 0), frames);
        rig.Host.RunSeconds(1);

        Assert.Equal((2, selected), (carousel.ChildCount, carousel.Select));
        Assert.Equal(0, carousel.GetChildOffset(selected), 0.5f);
    }

    [Fact]
    public void A_sideways_list_leaves_a_drag_that_begins_upward_and_the_wheel_to_the_page_around_it()
    {
        using var rig = new KitRig();
        var page = rig.Spawn<ScrollView>("ScrollList");
        var carousel = AddCarousel(rig, page.Content!.Object);
        new SceneObject("Rest", page.Content.Object).Rectangle!.Size = new Vector2(100, 2000);
        rig.Host.RunFrames(2);
        var start = HeadlessHost.CentreOf(carousel.Object);

        rig.Host.Press(start);
        rig.Host.MoveTo(start + new Vector2(-5, 40));
        rig.Host.MoveTo(start + new Vector2(-300, 40));
        rig.Host.RunSeconds(0.5);
        Assert.Equal(0, carousel.GetChildOffset(0), 0.5f);
        rig.Host.Release();
        var dragged = page.Position.Y;
        rig.Host.Wheel(start, -1);
        rig.Host.RunSeconds(1);

        Assert.True(page.Position.Y < dragged && dragged < 1);
        Assert.Equal(0, carousel.Select);
    }

    [Fact]
    public void Stars_follow_the_pointer_until_one_is_chosen()
    {
        using var rig = new KitRig();
        var group = rig.Spawn<SelectingGroup>("StarRating");
        var stars = group.Object.GetAllInChildren<RateUsStarSelector>();

        rig.Host.MoveTo(stars[2]);
        rig.Host.Click(stars[2], button: 1);
        Assert.Equal((3, -1), (Lit(), group.SelectedIndex));
        rig.Host.Click(stars[3]);
        rig.Host.MoveTo(stars[0]);
        Assert.Equal((4, 3), (Lit(), group.SelectedIndex));
        rig.Host.Click(stars[1]);
        Assert.Equal((2, 1), (Lit(), group.SelectedIndex));

        int Lit() => stars.Count(star => star.Object.Find("Lit")!.Active);
    }

    /// <summary>Two pages of 500 with a hidden one between them.</summary>
    private static StablePositionScrollView AddCarousel(KitRig rig, SceneObject parent)
    {
        var carousel = rig.Spawn<StablePositionScrollView>("Carousel", parent);
        carousel.Rectangle.Size = new Vector2(518, 300);
        for (var i = 0; i < 3; i++)
        {
            new SceneObject("Page", carousel.Get<ScrollView>()!.Content!.Object)
            { Active = i != 1 }.Rectangle!.Size = new Vector2(500, 200);
        }

        carousel.UpdateViews();
        return carousel;
    }
}
