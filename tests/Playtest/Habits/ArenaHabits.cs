using Embermoor.Core.Startup;
using Embermoor.Meta.Statistics;
using Embermoor.Modes.Arena;
using Embermoor.Modes.Arena.Views;
using Embermoor.Modes.NoticeBoard;
using Harness;

namespace Playtest.Habits;

/// <summary>Takes a reward that is due, or else a duel.</summary>
internal sealed class ArenaHabit : HubErrandHabit<FakeMultiplayerWindow>
{
    protected override string Person => "ArenaMaster";

    /// <summary>Each win makes the next rival tougher. A duel at each visit home took some heroes two hours of a game.</summary>
    protected override double MinutesBetweenVisits => 20;

    public static async Task ClaimOrFight(GameDriver driver)
    {
        var arena = driver.Game.FakeMultiplayerManager;
        await driver.Click("DuelTab");
        if (arena.HasCompletedRewardRequirements())
        {
            await driver.Click("Reward/Claim");
            await driver.CloseAll();
            return;
        }

        await driver.Click("Duel/Fight");
        await driver.Until(() => ArenaController.Instance.Rival != null, "the duel begins");
    }

    protected override bool HasErrand(GameCore game) => true;
    protected override Task DoErrand(GameDriver driver, FakeMultiplayerWindow window, Random random) => ClaimOrFight(driver);
}

/// <summary>After a win the window opens by itself. The bot stays for more while a quest asks for it, and else every second time.</summary>
internal sealed class RematchHabit : WindowHabit<FakeMultiplayerWindow>
{
    public override Task Run(GameDriver driver, Random random) =>
        QuestPanel.Goal == GameStatistics.ArenaGames || random.Next(2) == 0 ? ArenaHabit.ClaimOrFight(driver) : driver.CloseAll();
}

/// <summary>Reads the notice board once.</summary>
internal sealed class NoticeBoardHabit : HubErrandHabit<GameModesWindow>
{
    private const int CuriousFromLevel = 10;

    private bool _isRead;

    protected override string Person => "NoticeBoard";

    protected override bool HasErrand(GameCore game) => !_isRead && game.BattleManager.Progression.Level >= CuriousFromLevel;

    protected override Task DoErrand(GameDriver driver, GameModesWindow window, Random random)
    {
        _isRead = true;
        return driver.Wait(2);
    }
}
