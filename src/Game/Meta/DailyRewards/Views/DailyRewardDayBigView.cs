using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.DailyRewards.Views;

/// <summary>
/// Waiting: this day's reward comes next, and its card shows the time until then. Later: another day comes first. OutOfReach: a new week
/// comes first.
/// </summary>
public enum DailyRewardDayStatus { Later, Waiting, Available, Taken, OutOfReach }

/// <summary>The card of one day, in the start calendar or the weekly one.</summary>
public sealed class DailyRewardDayBigView : Component
{
    [Content(Required = true)] private Image _frame = null!;
    [Content(Required = true)] private Label _day = null!;
    [Content(Required = true)] private LootPanel _rewardsPanel = null!;
    [Content(Required = true)] private Button _buttonGet = null!;
    [Content(Required = true)] private TimerText _timerText = null!;
    [Content(Required = true)] private SceneObject _shine = null!;
    [Content(Required = true)] private SceneObject _claimedView = null!;
    [Content(Required = true)] private SceneObject _outOfReachView = null!;
    [Content] private string _piece = "Ware.Rare";
    [Content] private string _availablePiece = "Ware.Fine";
    [Content] private string _takenPiece = "Ware.Common";

    public event Action? OnGetClicked;

    public DailyRewardDayStatus Status { get; private set; }

    public void Init(RewardItems rewards, int dayNumber, DailyRewardDayStatus status, TimeSpan timeLeft)
    {
        Status = status;
        _day.Text = Translations.Get(LocalizationKeys.DailyRewards.Day, dayNumber);
        _rewardsPanel.ShowReward(rewards);
        _frame.Piece = status switch
        {
            DailyRewardDayStatus.Available => _availablePiece,
            DailyRewardDayStatus.Taken => _takenPiece,
            _ => _piece,
        };
        _buttonGet.Object.Active = _shine.Active = status == DailyRewardDayStatus.Available;
        _claimedView.Active = status == DailyRewardDayStatus.Taken;
        _outOfReachView.Active = status == DailyRewardDayStatus.OutOfReach;
        _timerText.Object.Active = status == DailyRewardDayStatus.Waiting;
        if (status == DailyRewardDayStatus.Waiting)
            _timerText.Set(timeLeft);
    }

    protected override void OnCreated() => _buttonGet.OnClick += () => OnGetClicked?.Invoke();
}
