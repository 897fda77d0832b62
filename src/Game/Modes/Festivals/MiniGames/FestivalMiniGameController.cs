using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Festivals.HideAndSeek;
using Embermoor.Modes.Festivals.Pinata;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Embermoor.Modes.Festivals.MiniGames;

/// <summary>Starts the festival's games. Today's hide-and-seek goes on in any chapter; a pinata that was left is lost.</summary>
public sealed class FestivalMiniGameController : SceneSingleton<FestivalMiniGameController>
{
    [Content(Required = true)] private PinataPen _pinataPen = null!;
    [Content(Required = true)] private HideAndSeekConfig _hideAndSeekConfig = null!;

    public PinataPen PinataPen => _pinataPen;
    public HideAndSeekMediator HideAndSeekMediator => field ??= new HideAndSeekMediator(_hideAndSeekConfig, this);

    private static FestivalMiniGamesManager Games => GameCore.Instance.FestivalMiniGamesManager;

    public bool TryStartMiniGame(MiniGameType type)
    {
        if (!Games.IsMiniGameEnterAvailable(type))
            return false;

        if (type == MiniGameType.Pinata)
            return _pinataPen.TryStart();

        Games.Enter(MiniGameType.HideAndSeek);
        HideAndSeekMediator.StartMiniGame();
        return true;
    }

    protected override void Subscribe()
    {
        GameCore.Instance.EventManager.SubscribeTo<StageLoadedEvent>(ContinueHideAndSeek);
        GameCore.Instance.EventManager.SubscribeTo<FestivalNewDayStartedEvent>(ContinueHideAndSeek);
    }

    private void ContinueHideAndSeek<TEvent>(TEvent e)
    {
        HideAndSeekMediator.BreakMiniGame();
        if (GameCore.Instance.FestivalManager.IsFestivalAchievementsActive() && !Games.IsMiniGameEnterAvailable(MiniGameType.HideAndSeek))
            HideAndSeekMediator.StartMiniGame();
    }
}
