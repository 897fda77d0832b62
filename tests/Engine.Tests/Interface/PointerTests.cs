using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Interface;

public class PointerTests
{
    /// <summary>Writes down what it hears.</summary>
    private sealed class Ear : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
    {
        public List<string> Heard = null!;

        public void OnPointerEnter(PointerEvent pointer) => Heard.Add($"{Name} enter");
        public void OnPointerExit(PointerEvent pointer) => Heard.Add($"{Name} exit");
        public void OnPointerDown(PointerEvent pointer) => Heard.Add($"{Name} down");
        public void OnPointerUp(PointerEvent pointer) => Heard.Add($"{Name} up");
        public void OnPointerClick(PointerEvent pointer) => Heard.Add($"{Name} click");
    }

    private sealed class Dragged : Component, IPointerDrag
    {
        public List<string> Heard = null!;

        public void OnPotentialDrag(PointerEvent pointer) => Heard.Add("maybe");
        public void OnBeginDrag(PointerEvent pointer) => Heard.Add("begin");
        public void OnDrag(PointerEvent pointer) => Heard.Add($"drag {pointer.Moved.X}");
        public void OnEndDrag(PointerEvent pointer) => Heard.Add("end");
    }

    private readonly List<string> _heard = [];

    [Fact]
    public void A_press_dragged_to_a_slot_is_let_go_where_it_began_without_a_click()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Canvas").Object;
        var (a, b) = (Add(canvas, "A", -200), Add(canvas, "B", 200));

        host.Press(a);
        host.MoveTo(b);
        host.Release();
        Expect("A enter", "A down", "A exit", "B enter", "A up");

        host.Click(b);
        Expect("B down", "B up", "B click");
    }

    [Fact]
    public void A_child_counts_as_its_parent_and_who_lies_on_top_comes_first()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Canvas", CanvasOrder.Windows).Object;
        var parent = Add(canvas, "Parent", 0);
        new SceneObject("Picture", parent.Object).Add<Image>();
        host.Click(parent);
        Expect("Parent enter", "Parent down", "Parent up", "Parent click");

        var blocker = Canvas.Make("Blocker", CanvasOrder.ModalBlocker);
        var sheet = new SceneObject("Sheet", blocker.Object).Add<Image>();
        sheet.Rectangle.Margin = default;
        host.Click(parent);
        Expect("Parent exit");

        // Each of these lets touches through, at once under a pointer that stands still.
        foreach (var (open, close) in new (Action, Action)[]
                 {
                     (() => sheet.TakesPointer = false, () => sheet.TakesPointer = true),
                     (() => blocker.TakesPointer = false, () => blocker.TakesPointer = true),
                     (() => blocker.Enabled = false, () => blocker.Enabled = true),
                     (() => sheet.Object.Add<Group>().TakesPointer = false, () => sheet.Object.Destroy()),
                 })
        {
            open();
            host.RunFrames(1);
            Expect("Parent enter");
            close();
            host.RunFrames(1);
            _heard.Clear();
            host.MoveTo(Vector2.Zero);
            host.MoveTo(parent);
            _heard.Clear();
        }
    }

    [Fact]
    public void A_drag_takes_the_press_from_what_lies_in_the_dragged_thing_but_a_slip_in_a_click_does_not()
    {
        using var host = new HeadlessHost();
        var list = Add(Canvas.Make("Canvas").Object, "List", 0);
        list.Object.Add<Dragged>().Heard = _heard;
        list.Destroy();
        var row = Add(list.Object, "Row", 0);
        host.RunFrames(1);
        var middle = HeadlessHost.CentreOf(row.Object);

        host.Press(middle);
        host.MoveTo(middle + new Vector2(20, 0));
        host.Release();
        Expect("Row enter", "Row down", "maybe", "Row up", "Row click");

        host.Press(middle);
        host.MoveTo(middle + new Vector2(20, 0));
        host.MoveTo(middle + new Vector2(26, 0));
        host.Release();
        Expect("Row down", "maybe", "Row up", "begin", "drag 6", "end");
    }

    [Fact]
    public void A_drag_passes_over_others_unnoticed_until_it_ends()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Canvas").Object;
        var (stick, button) = (Add(canvas, "Stick", -200), Add(canvas, "Button", 200));
        stick.Object.Add<Dragged>().Heard = [];

        host.Press(stick);
        host.MoveTo(HeadlessHost.CentreOf(stick.Object) + new Vector2(20, 0));
        host.MoveTo(button);
        Expect("Stick enter", "Stick down", "Stick exit");

        host.Release();
        Expect("Button enter", "Stick up");
        host.Click(button);
        Expect("Button down", "Button up", "Button click");
    }

    [Fact]
    public void Switching_input_off_or_losing_the_focus_ends_a_drag_without_a_click()
    {
        using var host = new HeadlessHost();
        var ear = Add(Canvas.Make("Canvas").Object, "A", 0);
        ear.Object.Add<Dragged>().Heard = _heard;
        foreach (var end in new Action[] { () => Pointer.Enabled = false, host.LoseFocus })
        {
            host.MoveTo(Vector2.Zero);
            _heard.Clear();
            host.Press(ear);
            host.MoveTo(HeadlessHost.CentreOf(ear.Object) + new Vector2(15, 0));
            Expect("A enter", "A down", "maybe", "begin", "drag 15");
            end();
            Assert.Equal(["A up", "end", "A exit"], _heard.Take(3));
            _heard.Clear();
            host.Release();
            if (!Pointer.Enabled)
                Expect();
            Pointer.Enabled = true;
            host.RunFrames(1);
            _heard.Clear();
        }
    }

    private sealed class Shutter : Component, IPointerExit
    {
        public void OnPointerExit(PointerEvent pointer) => Pointer.Enabled = false;
    }

    [Fact]
    public void The_second_click_of_a_double_click_presses_no_button_that_the_first_has_uncovered()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Canvas").Object;
        var (below, above) = (Add("Below"), Add("Above"));
        above.OnClick += () => above.Object.Active = false;

        host.Click(above);
        host.Click(below);
        host.RunSeconds(0.3);
        host.Click(below);
        Assert.Equal(["Above"], _heard);

        host.RunSeconds(0.1);
        host.Click(below);
        host.Click(below);
        Assert.Equal(["Above", "Below", "Below"], _heard);

        Button Add(string name)
        {
            var button = new SceneObject(name, canvas).Add<Image>().Object.Add<Button>();
            button.OnClick += () => _heard.Add(name);
            return button;
        }
    }

    [Fact]
    public void Whoever_the_pointer_never_reached_does_not_hear_it_leave()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Canvas").Object;
        var (a, b) = (Add(canvas, "A", -200), Add(canvas, "B", 200));
        a.Object.Add<Shutter>();
        host.MoveTo(a);
        host.MoveTo(b);
        Expect("A enter", "A exit");

        // The first release got lost.
        Pointer.Enabled = true;
        host.Press(b);
        host.Press(b);
        host.Release();
        Expect("B enter", "B down", "B up", "B down", "B up", "B click");
    }

    private Ear Add(SceneObject parent, string name, float x)
    {
        var made = new SceneObject(name, parent);
        made.Rectangle!.AnchoredPosition = new Vector2(x, 0);
        made.Add<Image>();
        var ear = made.Add<Ear>();
        ear.Heard = _heard;
        return ear;
    }

    private void Expect(params string[] heard)
    {
        Assert.Equal(heard, _heard);
        _heard.Clear();
    }
}
