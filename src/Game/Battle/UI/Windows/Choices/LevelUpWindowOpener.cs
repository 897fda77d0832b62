using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Opens the level-up window when the player has a choice to make and the hero is alive.</summary>
public sealed class LevelUpWindowOpener : Component
{
    /// <summary>
    /// Seconds of game time before the window opens, so that the player first sees the level-up effect, or the hero's landing.
    /// </summary>
    [Content] private float _delayAfterLevelUp = 0.6f;
    [Content] private float _delayAfterLoading = 2;

    private BattleManager _battleManager = null!;
    private EventManager _eventManager = null!;

    protected override void OnStarted()
    {
        (_battleManager, _eventManager) = (GameCore.Instance.BattleManager, GameCore.Instance.EventManager);
        _battleManager.LevelUp += OnLevelUp;
        _battleManager.StageLoaded += OnStageLoaded;
        _eventManager.SubscribeTo<PlayerRiseFinished>(OnRiseFinished);
    }

    protected override void OnDestroyed()
    {
        if (_battleManager == null)
            return;

        _battleManager.LevelUp -= OnLevelUp;
        _battleManager.StageLoaded -= OnStageLoaded;
    }

    private void OnLevelUp(int level) => After(_delayAfterLevelUp, TryOpen, Clock.Game);
    private void OnRiseFinished(PlayerRiseFinished e) => After(_delayAfterLevelUp, TryOpen, Clock.Game);
    private void OnStageLoaded() => After(_delayAfterLoading, TryOpen, Clock.Game);

    private void TryOpen()
    {
        var hero = _battleManager.Player.HealthCharacteristic;
        if (hero is { IsAlive: true, IsRising: false } && _battleManager.IsChapterLoaded && _battleManager.LevelUpSystem.CanGenerate)
            _eventManager.PushEvent(new BattleShowWindowEvent(LevelUpWindowData.Default));
    }
}
