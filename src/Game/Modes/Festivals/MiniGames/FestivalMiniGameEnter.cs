using Embermoor.Battle.World.Stage;
using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Unlocks;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Embermoor.Modes.Festivals.MiniGames;

/// <summary>
/// A reveller in the hub who starts a mini-game when the hero stops beside him. For the pinata a window asks first; hide-and-seek starts at
/// once.
/// </summary>
public sealed class FestivalMiniGameEnter : StandingTrigger
{
    [Content(Required = true)] private MiniGameType _miniGameType = MiniGameType.Pinata;
    [Content(Required = true)] private SceneObject _activityIcon = null!;

    /// <summary>Plays the exit of a reveller who disappears when his game starts. Null for one who stays.</summary>
    [Content] private FestivalMiniGameEnterAnimationController? _animationController = null;

    private static FestivalMiniGamesManager Games => GameCore.Instance.FestivalMiniGamesManager;
    private static bool AreGamesOn => GameCore.Instance.FestivalManager.IsFestivalAchievementsActive();

    private bool IsAvailable => Games.IsMiniGameEnterAvailable(_miniGameType);

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<FestivalNewDayStartedEvent>(UpdateActivity);
        GameCore.Instance.EventManager.SubscribeTo<StartFestivalEvent>(UpdateActivity);
        Get<ActiveByLevelController>()!.LevelToUnlock = Games.GetEntryLevelToFestivalMiniGames();
        UpdateActivity();
    }

    protected override void OnPlayerStands()
    {
        if (!AreGamesOn)
            return;

        if (_miniGameType == MiniGameType.Pinata)
            EventManager.PushEvent(new ShowFestivalMiniGamesPanelEvent(TryStart));
        else
            TryStart();
    }

    private void TryStart()
    {
        if (!FestivalMiniGameController.Instance.TryStartMiniGame(_miniGameType))
            return;

        _activityIcon.Active = false;
        _animationController?.Leave(onGone: UpdateActivity);
    }

    private void UpdateActivity<TEvent>(TEvent e) => UpdateActivity();

    private void UpdateActivity()
    {
        _activityIcon.Active = IsAvailable;
        Object.SetHidden(this, !(IsAvailable || AreGamesOn && _animationController == null));
    }
}
