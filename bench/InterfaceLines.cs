using Embermoor.Engine;
using Embermoor.UI.Hud;
using Embermoor.UI.Kit.Counters;
using Harness.Headless;

namespace Bench;

internal static class InterfaceLines
{
    /// <summary>As many as a place holds late in the game, on top of what the features put there.</summary>
    private static readonly (HudPlace Place, string Template, int Count)[] Elements =
    [
        (HudPlace.Boosts, "BoostTimer", 3), (HudPlace.Quest, "QuestPanel", 1), (HudPlace.LeftEdge, "HudCall", 5),
        (HudPlace.Menu, "HomeButton", 4), (HudPlace.BelowMenu, "OfferBubble", 1), (HudPlace.Belt, "BeltSlot", 6),
        (HudPlace.Skills, "SkillButton", 2),
    ];

    /// <summary>Bytes per frame of the real game at home, with a full HUD and a window of 100 buttons, while nothing happens.</summary>
    [Line("ui_idle")]
    public static double Idle()
    {
        using var host = new HeadlessHost();
        Log.MinimumLevel = LogLevel.Warning;
        host.StartGame();
        host.ClearField();
        FillHud();
        AddWindow();
        var batch = new ScreenBatch();
        var canvases = Scenes.FindAll<Canvas>().Where(canvas => canvas.Kind == CanvasKind.Screen).ToArray();
        Measure.Once(400, Frame);
        // The best four seconds: every ten, work that is no part of the interface allocates a little.
        return Enumerable.Range(0, 5).Min(_ => Measure.Bytes(4 * Clock.Rate, Frame));

        void Frame()
        {
            host.RunFrames(1);
            batch.Clear();
            foreach (var canvas in canvases)
                canvas.Emit(batch, 0.5f);
        }
    }

    private static void FillHud()
    {
        foreach (var (place, template, count) in Elements)
        {
            var slot = Scenes.FindAll<HudSlot>().Single(slot => slot.Place == place);
            var element = new HudElement { Template = Content.Load<Template>(template)! };
            for (var i = 0; i < count; i++)
                slot.Add(element).GetInChildren<TimerText>()?.Set(TimeSpan.FromDays(4));
        }
    }

    private static void AddWindow()
    {
        var list = new SceneObject("List", Canvas.Make("Window").Object);
        list.Add<Grid>().Columns = 10;
        for (var i = 0; i < 100; i++)
        {
            var button = new SceneObject("Button", list);
            button.Add<Image>().Piece = "Slot.Rare";
            button.Add<Button>();
            new SceneObject("Label", button).Add<Label>().Text = i.ToString();
        }
    }
}
