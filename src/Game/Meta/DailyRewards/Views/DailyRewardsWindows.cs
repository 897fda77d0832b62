using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.DailyRewards.Views;

public sealed record DailyRewardsStartWindowData : IWindowData
{
    public static DailyRewardsStartWindowData Default { get; } = new();

    public string WindowName => "DailyRewardsStartWindow";
    public WindowType Type => WindowType.DailyRewardsStart;
    public WindowPriority Priority => WindowPriority.Gift;
}

public sealed record DailyRewardsRegularWindowData : IWindowData
{
    public static DailyRewardsRegularWindowData Default { get; } = new();

    public string WindowName => "DailyRewardsRegularWindow";
    public WindowType Type => WindowType.DailyRewardsRegular;
    public WindowPriority Priority => WindowPriority.Gift;
}

/// <summary>The window of the start calendar. Closing it also claims the reward if one is available.</summary>
public sealed class DailyRewardsStartWindow : FramedWindow<DailyRewardsStartWindowData>
{
    [Content(Required = true)] private DailyRewardsStartView _view = null!;

    protected override void OnCloseRequested()
    {
        base.OnCloseRequested();
        _view.TryGetCurrentDayReward();
    }
}

public sealed class DailyRewardsRegularWindow : FramedWindow<DailyRewardsRegularWindowData>
{
    protected override void PrepareForShowing()
    {
        base.PrepareForShowing();
        // Makes badges and the calendar's button update.
        GameCore.Instance.EventManager.PushEvent<DailyRewardsNewDayEvent>();
    }
}
