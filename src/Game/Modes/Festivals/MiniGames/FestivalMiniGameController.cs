using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Festivals.HideAndSeek;
using Embermoor.Modes.Festivals.Pinata;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Embermoor.Modes.Festivals.MiniGames;

/// <summary>
/// Starts the mini-games of the festival. Today's hide-and-seek continues in any chapter, but a fight with the pinata is lost when the hero
/// leaves it.
/// </summary>
public sealed class FestivalMiniGameController : SceneSingleton<FestivalMiniGameController>
{
    [Content(Required = true)] private PinataPen _pinataPen = null!;
    [Content(Required = true)] private HideAndSeekConfig _hideAndSeekConfig = null!;

    private bool _isStageLoaded;

    public PinataPen PinataPen => _pinataPen;
    public HideAndSeekMediator HideAndSeekMediator => field ??= new HideAndSeekMediator(_hideAndSeekConfig, this);

    private static FestivalMiniGamesManager Games => GameCore.Instance.FestivalMiniGamesManager;

    public bool TryStartMiniGame(MiniGameType type)
    {
        var isAvailable = Games.IsMiniGameEnterAvailable(type);
        if (type == MiniGameType.Pinata)
        {
            var isStarted = isAvailable && _pinataPen.TryStart();
            ReportStart(type);
            return isStarted;
        }

        if (!isAvailable)
            return false;

        Games.Enter(MiniGameType.HideAndSeek);
        PlayHideAndSeekAsync().Forget(this);
        return true;
    }

    protected override void Subscribe()
    {
        GameCore.Instance.EventManager.SubscribeTo<StageLoadedEvent>(OnStageLoaded);
        GameCore.Instance.EventManager.SubscribeTo<FestivalNewDayStartedEvent>(OnNewDay);
    }

    private static void ReportStart(MiniGameType type) => GameCore.Instance.EventManager.PushEvent(new StartFestivalMiniGameEvent(type));

    private void OnStageLoaded(StageLoadedEvent e)
    {
        _isStageLoaded = true;
        ContinueHideAndSeek();
    }

    /// <summary>
    /// Ends yesterday's hide-and-seek when a new day starts. Does nothing while a chapter is loaded or unloaded, since there are no hiding
    /// spots then.
    /// </summary>
    private void OnNewDay(FestivalNewDayStartedEvent e)
    {
        if (_isStageLoaded && Room.FindAllRooms().Any())
            ContinueHideAndSeek();
    }

    private void ContinueHideAndSeek()
    {
        HideAndSeekMediator.BreakMiniGame();
        if (GameCore.Instance.FestivalManager.IsFestivalAchievementsActive() && !Games.IsMiniGameEnterAvailable(MiniGameType.HideAndSeek))
            PlayHideAndSeekAsync().Forget(this);
    }

    /// <summary>
    /// Plays hide-and-seek. The event for analytics is pushed when the game is over or was stopped, even if no hider was left.
    /// </summary>
    private async Task PlayHideAndSeekAsync()
    {
        await HideAndSeekMediator.StartMiniGameAsync();
        UntilDestroyed.ThrowIfCancellationRequested();
        ReportStart(MiniGameType.HideAndSeek);
    }
}
