using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Windows;

namespace Gallery;

/// <summary>The widgets that have behaviour, to look at and to try.</summary>
internal sealed class KitSample : FramedPopUp
{
    private const int Goal = 4;

    [Content] private TabBar _tabs = null!;
    [Content] private ListView _quests = null!;
    [Content] private List<PriceButton> _buttons = [];
    [Content] private TimerText _timer = null!;
    [Content] private AnimatedSlider _bar = null!;
    [Content] private AnimationTimer _countdown = null!;
    [Content] private BaseInfoController _bubble = null!;
    [Content] private ErrorController _error = null!;
    [Content] private UIBlocker _blocker = null!;
    [Content] private Button _info = null!, _refuse = null!, _block = null!;

    private readonly HashSet<int> _claimed = [5];

    protected override void OnStarted()
    {
        // The game goes on, for the countdown's sake, so its HUD doesn't leave by itself.
        foreach (var root in Scenes.Loaded.SelectMany(scene => scene.Roots))
        {
            if (root.Get<Canvas>() is { Order: null or < CanvasOrder.Windows } hud)
                hud.Enabled = false;
        }

        _info.OnClick += ShowBubble;
        _refuse.OnClick += ShowError;
        _block.OnClick += () =>
        {
            _blocker.Block(this);
            After(2, () => _blocker.Unblock(this));
        };

        _tabs.Tabs[2].SetLocked();
        _buttons[0].SetPrice(CurrencyType.Hard, 5470);
        _buttons[1].SetLocked(12);
        _buttons[2].SetWaiting(TimeSpan.FromMinutes(193));
        _buttons[3].SetMaxed();
        _timer.Set(TimeSpan.FromHours(124));
        _bar.Setup(20);
        _bar.AnimateTo(14);
        _countdown.AsyncSet(TimeSpan.FromSeconds(5)).Forget(this);
        After(0.5, ShowBubble);
        After(1.1, ShowError);
    }

    protected override void Refresh() => _quests.Fill(Enumerable.Range(0, 6).Reverse(), (ProgressRowView row, int done) =>
    {
        row.Show(Content.Load<VectorImage>("skull"), "Slay wolves", done, Goal, _claimed.Contains(done), () => Claim(done));
        row.SetPrize(Content.Load<VectorImage>("crystal"), 1500);
    });

    private void Claim(int quest)
    {
        _claimed.Add(quest);
        Refresh();
    }

    private void ShowBubble() =>
        _bubble.Show(_info.Rectangle, "Steady Hand", "Every shot deals a tenth more damage while you stand still.");
    private void ShowError() => _error.ShowError("You need more gold");
}
