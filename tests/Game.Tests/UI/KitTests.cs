using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Buttons;

namespace Game.Tests.UI;

public class KitTests
{
    [Fact]
    public void A_button_tells_once_that_it_was_held_long_enough()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        var canvas = Canvas.Make("Buttons", CanvasOrder.DeveloperPanels).Object;
        var held = new SceneObject("Held", canvas);
        held.Add<Image>();
        var button = new ExtendedButton { Holds = true, HoldTime = 1, HoldOffset = 0.5f };
        held.Add(button);
        var heard = new List<string>();
        button.OnDown += () => heard.Add("down");
        button.OnHold += () => heard.Add("hold");
        button.OnUp += () => heard.Add("up");
        button.OnClick += () => heard.Add("click");

        host.Press(button);
        host.RunSeconds(1);
        Assert.Equal(0.5f, button.HoldProgress, 0.05f);
        host.Release();
        host.Press(button);
        host.RunSeconds(4);
        host.Release();
        Assert.Equal(["down", "up", "click", "down", "hold", "up", "click"], heard);

        heard.Clear();
        button.Interactable = false;
        host.Click(button);
        Assert.Empty(heard);
    }

    [Fact]
    public void Every_rarity_has_a_frame_of_its_colour()
    {
        using var host = new HeadlessHost();
        var colours = Content.Load<InventoryItemViewSettings>("ItemColours")!;

        Assert.All(Enum.GetValues<Rarity>(), rarity => Assert.Contains(colours.GetByRarity(rarity).FrameSprite, Kit.Pieces));
    }
}
