using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Ending;

/// <summary>Opens the ending when the last lord falls for the first time, however far the quest chain has come.</summary>
public sealed class EndingWindowOpener : Component
{
    [Content(Required = true)] private string _lastLordId = "";

    /// <summary>Seconds of the fight: his fall is seen first, but the rating prompt must not get ahead.</summary>
    [Content] private float _delay = 1.9f;

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<MonsterKilledEvent>(OnMonsterKilled);

    private void OnMonsterKilled(MonsterKilledEvent e)
    {
        if (e.Name == _lastLordId)
            After(_delay, OpenAfterFirstFall, Clock.Game);
    }

    private void OpenAfterFirstFall()
    {
        if (GameCore.Instance.StatisticsManager.GetCount(GameStatistics.KillBoss, _lastLordId) == 1)
            GameCore.Instance.EventManager.PushEvent(new BattleShowWindowEvent(new EndingWindowData()));
    }
}
