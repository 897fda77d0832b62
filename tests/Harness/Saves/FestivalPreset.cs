using Embermoor.Core.Managers;
using Embermoor.Meta.DailyQuests;

namespace Harness.Saves;

/// <summary>Milestones in every state.</summary>
public sealed class FestivalPreset : ISavePreset
{
    /// <summary>For what runs on the machine's clock, which may stand between two festivals.</summary>
    public static void MoveClockIntoFestival(GameCore game)
    {
        var logic = game.CoreLogicManager;
        while (!game.FestivalManager.IsFestivalAchievementsActive())
        {
            logic.Time.AppendedTime += 24;
            new TickLoop(logic.GetTickables(), logic.Time).Tick();
        }
    }

    public void Apply(GameCore game, SaveAge age)
    {
        game.FestivalManager.AddMilestoneProgress(750);
        game.FestivalManager.GetMilestoneData()[0].Status = RewardStatus.Collected;
    }
}
