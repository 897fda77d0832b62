namespace Embermoor.Modes.Festivals;

public readonly record struct StartFestivalEvent : IEvent;
public readonly record struct FinishFestivalEvent : IEvent;
public readonly record struct FestivalNewDayStartedEvent : IEvent;
public readonly record struct GetFestivalAchievementEvent(string Id) : IEvent;
public readonly record struct GetFestivalCurrencyEvent(string Source, long Amount) : IEvent;
public readonly record struct FestivalExchangedEvent(string ExchangeId, int CurrencyExchanged) : IEvent;
public readonly record struct FestivalMilestoneReachedEvent(string MilestoneRewardId) : IEvent;
public readonly record struct FestivalMilestoneRewardGotEvent(string MilestoneRewardId) : IEvent;

// Events of the mini-games
public readonly record struct StartFestivalMiniGameEvent(FestivalMiniGamesManager.MiniGameType MiniGameType) : IEvent;
public readonly record struct ShowFestivalMiniGamesPanelEvent(Action PinataMiniGameStartAction) : IEvent;
public readonly record struct HideFestivalMiniGamesPanelEvent : IEvent;

/// <param name="Duration">In seconds.</param>
public readonly record struct ShowTimerForPinataEvent(float Duration) : IEvent;

public readonly record struct TryShowPinataBossPhraseEvent : IEvent;
public readonly record struct KillPinataFestivalMiniGameEvent : IEvent;
public readonly record struct ReturnToBaseAfterPinataEvent : IEvent;

/// <param name="StageIndex">From 1.</param>
public readonly record struct CompleteFestivalHideAndSeekStageEvent(int StageIndex) : IEvent;

public readonly record struct CompleteFestivalHideAndSeekEvent : IEvent;

public readonly record struct CompleteFestivalPinataMiniGameEvent(
    bool Result, CompleteFestivalPinataMiniGameEvent.CompleteType Type) : IEvent
{
    public bool IsPlayerAlive => Type != CompleteType.DeathFromBoss;

    public enum CompleteType { DeathFromBoss, TimeIsUp, Win }
}
