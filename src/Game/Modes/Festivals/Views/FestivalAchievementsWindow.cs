using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.RecurringEvents.Views;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Festivals.Views;

public sealed record FestivalAchievementsWindowData : IWindowData
{
    public string WindowName => "FestivalAchievementsWindow";
    public WindowType Type => WindowType.FestivalAchievements;
}

/// <summary>The festival's window with its challenges and its exchanger. In the last days only the exchanger is open.</summary>
public sealed class FestivalAchievementsWindow : AchievementExchangerWindow<FestivalAchievementsWindowData>
{
    [Content(Required = true)] private EventCountdown _endTimer = null!;
    [Content(Required = true)] private EventCountdown _exchangerEndTimer = null!;
    [Content(Required = true)] private FestivalMilestoneProgressController _milestones = null!;

    private static FestivalManager Festival => GameCore.Instance.FestivalManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        RefreshOn<FestivalExchangedEvent>();
        RefreshOn<FestivalMilestoneRewardGotEvent>();
        GameCore.Instance.EventManager.SubscribeTo<FinishFestivalEvent>(OnFestivalFinished);
        _endTimer.Finished += Refresh;
    }

    protected override void Refresh()
    {
        Fill(Festival, Festival.IsFestivalAchievementsActive());
        _endTimer.Show(() => Festival.GetRemainingFestivalTime().Challenges);
        _exchangerEndTimer.Show(() => Festival.GetRemainingFestivalTime().Exchanger);
        _milestones.UpdateInfo();
    }

    private void OnFestivalFinished(FinishFestivalEvent e)
    {
        if (IsLive)
            HideRequest();
    }
}
