using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Adverts.AppOpen;

/// <summary>Decides whether an advert may be shown when the player starts the game or returns to it.</summary>
public sealed class AppOpenManager(
    IStateProvider state, ILog log, EventManager eventManager, AppOpenDataContainer definitions, NoAdsManager noAds, TimeTool time)
    : StateManager<AppOpenManagerState>(state, log, eventManager), IWaiting
{
    private Timestamp? _appPauseTime;
    private int _reOpenCount;

    public int ShowAfterReEntryForTheDay => definitions.LoadingData.ShowAfterReEntryForTheDay;

    private DateTime Now => time.GetTimestamp().ToDateTime();

    /// <summary>Whether an advert may be shown at this start. If so, the cooldown begins.</summary>
    public bool CanShowAppOpenOnStart()
    {
        if (!definitions.LoadingData.IsActive || noAds.IsEnable || _state.EntersCountByDay <= ShowAfterReEntryForTheDay
            || Now <= _state.LastDayLoadingAppShowed.AddSeconds(definitions.LoadingData.Cooldown))
        {
            return false;
        }

        _state.LastDayLoadingAppShowed = Now;
        MarkStateChanged();
        return true;
    }

    /// <summary>Whether an advert may be shown at this return to the game. Each call counts as one return.</summary>
    public bool CanShowAppOpenOnReOpen()
    {
        var rules = definitions.ReOpenData;
        if (!rules.IsActive || noAds.IsEnable)
            return false;

        _reOpenCount++;
        return time.GetTimestamp() > _appPauseTime?.AddSeconds(rules.Cooldown) || _reOpenCount > rules.ReOpenCountBeforeShowing;
    }

    public void SetAppPauseTime() => _appPauseTime = time.GetTimestamp();
    public void ResetData() => (_appPauseTime, _reOpenCount) = (null, 0);

    public void LimitWaits()
    {
        _state.LastDayLoadingAppShowed = time.Limit(_state.LastDayLoadingAppShowed);
        MarkStateChanged();
    }

    protected override void CreateNewState() => _state = new AppOpenManagerState { LastDayLoadingAppShowed = Now };

    protected override void OnStateLoaded()
    {
        var (now, last) = (Now, _state.LastDayLoadingAppShowed);
        if (now.Day > last.Day || now.Month > last.Month || now.Year > last.Year)
            (_state.LastDayLoadingAppShowed, _state.EntersCountByDay) = (now, 0);

        _state.EntersCountByDay++;
        Save();
    }
}

public sealed class AppOpenManagerState : TrackingState
{
    /// <summary>Time of the last advert at a start or, if there was none today, of the day's first start.</summary>
    public DateTime LastDayLoadingAppShowed { get; set; }

    public int EntersCountByDay { get; set; }
}

public sealed class AppOpenDataContainer : IDefinition
{
    public required AppOpenLoadingData LoadingData { get; init; }
    public required AppOpenReopenData ReOpenData { get; init; }
}

[SheetPageRef("AppOpenLoadingData")]
public sealed class AppOpenLoadingData
{
    public bool IsActive { get; init; }

    /// <summary>The number of starts per day that show no advert. Later starts can show one.</summary>
    public int ShowAfterReEntryForTheDay { get; init; }

    /// <summary>Seconds from an advert at a start, or from the day's first start, until a start can show an advert again.</summary>
    public int Cooldown { get; init; }
}

[SheetPageRef("AppOpenReopenData")]
public sealed class AppOpenReopenData
{
    public bool IsActive { get; init; }

    /// <summary>Seconds that the player has to be away for an advert at his return. After enough returns the time doesn't matter.</summary>
    public int Cooldown { get; init; }

    public int ReOpenCountBeforeShowing { get; init; }
}
