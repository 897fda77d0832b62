using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Opens the choice of abilities whenever one is owed and the hero can enjoy it.</summary>
public sealed class LevelUpWindowOpener : Component
{
    /// <summary>Seconds of the fight: first the light of the new level is seen, and the hero lands.</summary>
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
