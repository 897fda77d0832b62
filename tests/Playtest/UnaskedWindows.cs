using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Views;
using Embermoor.Meta.Offers;
using Embermoor.Meta.Progress;
using Embermoor.Services.Platform.Rating;
using Embermoor.UI.Windows;
using Harness;

namespace Playtest;

/// <summary>Counts the windows that sell, reward or ask for a rating, where no click or key has asked for them.</summary>
internal sealed class UnaskedWindows(PlayStats stats)
{
    private const int FramesOfAPress = 3;

    private readonly List<DateTimeOffset> _times = [];
    private GameDriver _driver = null!;

    /// <summary>When each one came.</summary>
    public List<double> Minutes { get; } = [];

    /// <summary>In any sixty minutes by the wall clock.</summary>
    public int MostInAnHour =>
        _times.Select(first => _times.Count(time => time >= first && time < first.AddHours(1))).DefaultIfEmpty().Max();

    public void Subscribe(GameDriver driver)
    {
        _driver = driver;
        driver.Game.EventManager.SubscribeTo<BattleShowWindowEvent>(OnWindow);
    }

    private void OnWindow(BattleShowWindowEvent e)
    {
        var isUnasked = e.WindowData switch
        {
            MergePackWindowData or RateUsBattleWindowData => true,
            StarterPackWindowData or SubscriptionWindowData or BattlePassWindowData or ProgressionFeaturesUnitedWindowData =>
                Frame.Count - _driver.LastPressFrame > FramesOfAPress,
            _ => false,
        };
        if (!isUnasked)
            return;

        Minutes.Add(stats.Minutes);
        _times.Add(Time.WallClock);
        stats.Tell($"is shown the {e.WindowData.WindowName} unasked");
    }
}
