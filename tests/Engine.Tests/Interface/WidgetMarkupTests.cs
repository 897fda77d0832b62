using Embermoor.Engine;

namespace Engine.Tests.Interface;

public class WidgetMarkupTests
{
    private const string Frame = """
        <Widget size="1920 1080">
          <Widget name="Sheet">
            <Widget name="Title"><Widget name="Label"><Label colour="Gilt" style="Body" /></Widget></Widget>
            <Widget name="Body" slot="true" />
          </Widget>
        </Widget>
        """;

    [Fact]
    public void A_template_reaches_deep_widgets_by_name_and_overrides_a_style()
    {
        using var host = new HeadlessHost();
        var window = Spawn("""
            <Widget base="@Frame" Title.text="Shop" Title.size="400 70" Title.Label.size="24" Body.active="false">
              <Widget name="Body"><Widget name="Label" /></Widget>
            </Widget>
            """);

        var label = window.GetInChildren<Label>()!;
        Assert.Equal(("Shop", 24, Kit.GetColour("Gilt"), Fonts.Body, true), (label.Text, label.Size, label.Colour, label.Font, label.Fit));
        Assert.Equal(400, window.Find("Title")!.Rectangle!.Width);
        var body = Assert.Single(window.Children).Children[1];
        Assert.Equal((false, 1), (body.Active, body.Children.Count));
    }

    [Theory]
    [InlineData("""<Widget base="@Frame" Titel.text="" />""", "an object called Titel")]
    [InlineData("""<Widget base="@Frame" Title.txt="" />""", "txt")]
    [InlineData("""<Widget base="@Frame"><Widget name="Sheet" /><Widget name="Sheet" /></Widget>""", "one widget called Sheet")]
    [InlineData("""<Widget><Image piece="Pannel" /></Widget>""", "Pannel")]
    [InlineData("""<Widget><Label style="Bdy" /></Widget>""", "Bdy")]
    [InlineData("""<Widget><Label colour="Creme" /></Widget>""", "Creme")]
    public void A_slip_stops_the_load(string markup, string expected)
    {
        using var host = new HeadlessHost();
        Assert.Contains(expected, Assert.Throws<ContentException>(() => Spawn(markup)).Message);
    }

    [Theory]
    [InlineData(1440, 0.75f, 39.3f)]
    [InlineData(1920, 1, 30)]
    [InlineData(2520, 1, 30)]
    public void A_sheet_and_its_camera_fit_the_screen_and_a_dialog_keeps_its_size(float width, float scale, float fieldOfView)
    {
        using var host = new HeadlessHost();
        var window = Spawn("""
            <Widget>
              <Widget name="Sheet" size="1920 1080"><FitToScreen /></Widget>
              <Widget name="Dialog" size="1140 720"><FitToScreen /></Widget>
              <Object name="Camera"><Camera fieldOfView="30" /><FitToScreen /></Object>
            </Widget>
            """);
        Runtime.Current.ScreenWidth = width;
        host.RunFrames(2);

        Assert.Equal((scale, 1), (window.Find("Sheet")!.Transform.LocalScale.X, window.Find("Dialog")!.Transform.LocalScale.X));
        Assert.Equal(fieldOfView, Camera.Main!.FieldOfView, 0.1f);
    }

    [Fact]
    public void In_a_row_a_row_keeps_its_size_and_a_tag_its_greatest_width()
    {
        using var host = new HeadlessHost();
        var row = Spawn("""
            <Widget size="900 60">
              <Row />
              <Widget name="Sized" size="300 60"><Row /><Widget size="20 20" /></Widget>
              <Widget name="Tag" size="60 60">
                <Row />
                <LayoutElement maxWidth="120" />
                <Widget><Label style="Row" text="Far too long for any tag" /></Widget>
              </Widget>
            </Widget>
            """);
        host.RunFrames(1);

        Assert.Equal([300, 120], row.Children.Select(child => child.Rectangle!.Width));
        Assert.True(row.GetInChildren<Label>()!.Overflows);
    }

    [Fact]
    public void Keys_that_go_down_together_press_one_control_each()
    {
        using var host = new HeadlessHost();
        var root = Spawn("""
            <Widget>
              <Widget name="Amulet" position="-200 0" size="90 90"><Image /><Button /><Hotkey key="Q" /></Widget>
              <Widget name="Trophy" position="200 0" size="90 90"><Image /><Button /><Hotkey key="E" /></Widget>
              <Widget name="Other" position="0 200" size="90 90"><Image /><Button /><Hotkey key="Q" action="Other" /></Widget>
            </Widget>
            """);
        var pressed = new List<string>();
        foreach (var button in root.GetAllInChildren<Button>())
            button.OnClick += () => pressed.Add(button.Name);

        Runtime.Current.Input.Post(InputEvent.KeyDown(Key.Q));
        host.HoldKey(Key.E);
        host.RunFrames(2);
        Assert.Equal(["Amulet", "Trophy"], pressed);
    }

    [Fact]
    public void A_hotkey_presses_only_what_the_pointer_could_and_names_itself()
    {
        using var host = new HeadlessHost();
        var root = Spawn("""
            <Widget>
              <Widget name="Bag"><Group /><Image /><Button /><Hotkey key="D1" /><Widget name="Hint"><Label /></Widget></Widget>
              <Widget name="Cover" active="false"><Image /></Widget>
              <Widget name="Layer" active="false"><BackLayer /></Widget>
            </Widget>
            """);
        var button = root.GetInChildren<Button>()!;
        var (clicks, sounds) = (0, 0);
        button.OnClick += () => clicks++;
        Pointer.ControlPressed += _ => sounds++;
        Action<bool>[] obstacles =
        [
            on => root.Find("Cover")!.Active = on, on => root.Find("Layer")!.Active = on, on => button.Interactable = !on,
            on => button.Get<Group>()!.Alpha = on ? 0 : 1, on => Pointer.Enabled = !on,
        ];
        foreach (var obstruct in obstacles)
        {
            obstruct(true);
            host.Key(Key.D1);
            obstruct(false);
        }

        Assert.Equal(0, clicks);

        host.Key(Key.D1);
        host.Key(Key.Pad1);
        Assert.Equal((2, 2, "1"), (clicks, sounds, root.GetInChildren<Label>()!.Text));
    }

    private static SceneObject Spawn(string markup) =>
        new MarkupFolder([("Frame.xml", Frame), ("Window.xml", markup)]).Load<Template>("Window")!.Spawn(Canvas.Make("Canvas").Object);
}
