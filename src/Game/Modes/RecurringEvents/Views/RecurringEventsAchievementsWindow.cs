using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Resources.Tables;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.RecurringEvents.Views;

public sealed record RecurringEventsAchievementsWindowData : IWindowData
{
    public string WindowName => "RecurringEventsAchievementsWindow";
    public WindowType Type => WindowType.RecurringEventsAchievements;
}

/// <summary>The window of the recurring events. Between two events it shows the time until the next one.</summary>
public sealed class RecurringEventsAchievementsWindow : AchievementExchangerWindow<RecurringEventsAchievementsWindowData>
{
    [Content(Required = true)] private TabBar _tabs = null!;
    [Content(Required = true)] private SceneObject _running = null!;
    [Content(Required = true)] private SceneObject _waiting = null!;
    [Content(Required = true)] private Label _title = null!;
    [Content(Required = true)] private Image _banner = null!;

    /// <summary>Banners by the text keys of the events' titles. For other events the template's own banner is shown.</summary>
    [Content(Required = true)] private IconsResources _banners = null!;
    [Content(Required = true)] private EventCountdown _timer = null!;
    [Content(Required = true)] private EventCountdown _timerToEvent = null!;

    private static RecurringEventsManager Calendar => GameCore.Instance.RecurringEventsManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        RefreshOn<CompleteRecurringInGameEvent>();
        RefreshOn<RecurringEventExchangedEvent>();
        RefreshOn<StartRecurringInGameEvent>();
    }

    protected override void Refresh()
    {
        var running = Calendar.ActiveEvent;
        _tabs.Object.Active = _running.Active = _timer.Object.Active = running != null;
        _waiting.Active = running == null;
        _timerToEvent.Object.Active = Calendar.NextEvent != null;
        _title.Text = Translate(Calendar.TryGetCurrentEventLocalizationKey(out var key) ? key : LocalizationKeys.RecurringEvents.Completed);
        if (_banners.TryGetItemById((running ?? Calendar.NextEvent)?.Data.EventLocalizationKey ?? "", out var banner))
            _banner.Picture = banner;

        (running != null ? _timer : _timerToEvent).Show(() => Calendar.TryGetRemainingTime(out var left) ? left : TimeSpan.Zero);
        Fill(Calendar, areChallengesOpen: true);

        // An event that starts while the window is open also counts as seen.
        if (running != null)
            Calendar.WatchEvent();
    }
}
