using System.Numerics;
using Embermoor.Battle.UI.Hud;
using Embermoor.Engine;
using Embermoor.Modes.Gates;
using Embermoor.UI.Kit;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Kit.Layouts;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Windows;

namespace Game.Tests.UI;

public class OverlayTests
{
    [Fact]
    public void A_blocker_keeps_clicks_and_keys_away_until_every_block_is_taken_back()
    {
        using var rig = new KitRig();
        var frame = rig.Spawn<WindowFrame>("DialogFrame");
        var blocker = rig.Spawn<UIBlocker>("Blocker", frame.Object);
        frame.Object.Find("No")!.Add(new Hotkey { Key = Key.N });
        var requests = 0;
        frame.CloseRequested += () => requests++;
        rig.Host.RunSeconds(1);

        blocker.Block(this);
        blocker.Block(this);
        blocker.Unblock(this);
        TryToClose();
        Assert.Equal(0, requests);
        blocker.Unblock(this);
        TryToClose();
        Assert.Equal(2, requests);

        void TryToClose()
        {
            rig.Host.Key(Key.N);
            rig.Host.Click(new Vector2(10, 10));
        }
    }

    [Fact]
    public void The_back_key_presses_the_last_close_button_only_and_a_stranger_leaves_the_stack_alone()
    {
        using var rig = new KitRig();
        rig.Root.Add<BackLayer>();
        var pressed = new List<int>();
        var buttons = Enumerable.Range(0, 3).Select(number =>
        {
            var button = rig.Spawn<Button>("PlainButton");
            button.OnClick += () => pressed.Add(number);
            button.OnClick += () => button.Object.Active = false;
            return button.Object.Add<ActiveWindowCloseButton>();
        }).ToList();

        buttons[2].Component.Interactable = false;
        rig.Host.Key(Key.Escape);
        Assert.Empty(pressed);
        buttons[1].Object.Active = false;
        buttons[2].Object.Active = false;
        buttons[1].Object.Active = true;
        rig.Host.Key(Key.Escape);
        Assert.Equal([1], pressed);
        rig.Host.Key(Key.Escape);
        Assert.Equal([1, 0], pressed);
    }

    [Fact]
    public void An_error_banner_is_not_restarted_while_it_plays_and_returns_to_its_place()
    {
        using var rig = new KitRig();
        var banner = rig.Spawn<ErrorController>("ErrorBanner");
        var place = banner.Rectangle.AnchoredPosition;
        banner.ShowError("First");
        rig.Host.RunSeconds(0.3);
        banner.ShowError("Second");
        Assert.Equal(["First"], KitRig.Texts(banner));
        rig.Host.RunSeconds(0.55);

        Assert.Equal((false, 0, place), (banner.IsPlaying, banner.Get<Group>()!.Alpha, banner.Rectangle.AnchoredPosition));
    }

    [Fact]
    public void The_required_level_is_told_only_while_a_gate_asks_for_it()
    {
        using var rig = new KitRig();
        rig.Game.EventManager.PushEvent(new BattleRequireLevelWindowEvent(false, 1));
        rig.Game.EventManager.PushEvent(new BattleRequireLevelWindowEvent(true, 5));
        rig.Game.EventManager.PushEvent(new BattleRequireLevelWindowEvent(true, 9));
        Assert.Equal(["Opens at level 9"], KitRig.Texts(Scenes.Find<RequireLevelWindowFactory>()!));

        rig.Game.EventManager.PushEvent(new BattleRequireLevelWindowEvent(false, 1));
        Assert.Empty(KitRig.Texts(Scenes.Find<RequireLevelWindowFactory>()!));
    }

    [Fact]
    public void A_tooltip_comes_when_the_pointer_rests_and_goes_with_its_button()
    {
        using var rig = new KitRig();
        var tooltip = rig.Spawn<Tooltip>("IconButton");
        tooltip.TextKey = "Kit_claim";
        rig.Host.MoveTo(tooltip);
        Assert.False(IsShown());
        rig.Host.RunSeconds(1);
        Assert.True(IsShown());
        rig.Host.Key(Key.W);
        rig.Host.RunSeconds(1);
        Assert.False(IsShown());

        // As a button of the fight does when the window over it closes.
        tooltip.Object.Active = false;
        rig.Host.RunFrames(1);
        tooltip.Object.Active = true;
        rig.Host.RunSeconds(1);
        Assert.False(IsShown());

        rig.Host.MoveTo(HeadlessHost.CentreOf(tooltip.Object) + Vector2.One * 5);
        rig.Host.RunSeconds(1);
        Assert.True(IsShown());
        tooltip.Object.Active = false;
        rig.Host.RunFrames(1);
        Assert.False(IsShown());

        // A potion is drunk as soon as the pointer is there, and leaves an empty place.
        tooltip.Object.Active = true;
        rig.Host.MoveTo(tooltip);
        rig.Host.RunFrames(1);
        tooltip.TextKey = "";
        rig.Host.RunSeconds(1);
        Assert.False(IsShown());

        static bool IsShown() => Scenes.Loaded.SelectMany(scene => scene.Roots).Any(root => root.Name == "TooltipSign");
    }

    [Fact]
    public void The_start_countdown_stands_still_with_the_game_and_reports_a_missing_clip()
    {
        using var rig = new KitRig();
        var timer = rig.Spawn<AnimationTimer>("StartCountdown");
        var counting = timer.AsyncSet(TimeSpan.FromSeconds(3));
        rig.Host.RunSeconds(1.5);
        using (Time.Hold("test"))
            rig.Host.RunSeconds(5);
        Assert.Equal(["Digit2"], timer.Object.GetAllInChildren<Group>()
            .Where(g => g.Alpha > 0 && g.Object != timer.Object).Select(g => g.Name));
        Assert.False(counting.IsCompleted);
        rig.Host.Wait(counting, limit: 2);

        Log.Expect("No timer animation for duration 00:00:04 sec");
        Assert.True(timer.AsyncSet(TimeSpan.FromSeconds(4)).IsCompleted);
    }

    [Fact]
    public void A_figure_moves_while_the_game_stands_and_its_stage_leaves_with_the_window()
    {
        using var rig = new KitRig();
        var (camera, ground) = (Camera.Main, Ground.Current);
        var view = rig.Spawn<FigureView>("StageFrame");
        using var pause = Time.Hold("test");
        var first = view.Show(Content.Load<Template>("Warden")!);
        var body = view.Show(Content.Load<Template>("Drover")!).Find("Body")!.Transform;
        var pose = body.World;
        rig.Host.RunSeconds(0.4);
        Assert.NotEqual(pose, body.World);
        Assert.Equal((false, camera), (first.Exists(), Camera.Main));

        var mist = view.Show(Content.Load<Template>("Shade")!).GetInChildren<Particles>()!;
        mist.Stop();
        rig.Host.RunSeconds(2.5);
        Assert.False(mist.IsPlaying, "The mist around him stands still");

        view.Object.Active = false;
        Assert.Equal((false, ground), (view.Figure!.ActiveInScene, Ground.Current));
    }

    [Fact]
    public void Widgets_keep_out_of_unsafe_margins()
    {
        using var host = new HeadlessHost();
        Screen.UnsafeMargins = new Edges(40, 0, 0, 80);
        var canvas = Canvas.Make("Test").Object;
        var (corner, panel) = (new SceneObject("Corner", canvas), new SceneObject("Panel", canvas));
        corner.Add(new SafePositionOffset { Horizontal = HorizontalOffsetSide.Left, Vertical = VerticalOffsetSide.Top });
        panel.Rectangle!.Margin = new Edges(10);
        panel.Add(new SafeAreaController { SafeAreaSettings = new SafeAreaSettings { OffsetFromTop = 60, EnableForAll = true } });
        host.RunFrames(1);

        Assert.Equal(new Vector2(40, -80), corner.Rectangle!.AnchoredPosition);
        Assert.Equal(new Edges(10, 10, 10, 60), panel.Rectangle.Margin);
    }
}
