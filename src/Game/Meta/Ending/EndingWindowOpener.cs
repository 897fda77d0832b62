using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Statistics;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Ending;

/// <summary>
/// Opens the ending window when the last boss dies for the first time, even if the player hasn't finished the chain of quests.
/// </summary>
public sealed class EndingWindowOpener : Component
{
    private static readonly int ShownKey = HashHelper.ComputeClassicHash("EndingShown");

    [Content(Required = true)] private string _lastLordId = "";

    /// <summary>
    /// Seconds of game time from the boss's death to the window: the player sees him fall, and collects the spoils.
    /// </summary>
    [Content] private float _delay = 6;

    public static bool IsTold => GameCore.Instance.QuickSaveManager.HasSave(ShownKey);

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<MonsterKilledEvent>(OnMonsterKilled);

    // The game may have been closed between the boss's death and the ending.
    protected override void OnStarted() => After(_delay, OpenIfDue, Clock.Game);

    private void OnMonsterKilled(MonsterKilledEvent e)
    {
        if (e.Name == _lastLordId)
            After(_delay, OpenIfDue, Clock.Game);
    }

    private void OpenIfDue()
    {
        var game = GameCore.Instance;
        if (IsTold || game.StatisticsManager.GetCount(GameStatistics.KillBoss, _lastLordId) == 0)
            return;

        game.QuickSaveManager.Add(ShownKey, 0);
        game.EventManager.PushEvent(new BattleShowWindowEvent(new EndingWindowData()));
    }
}
