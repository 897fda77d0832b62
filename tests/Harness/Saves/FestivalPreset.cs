using Embermoor.Core.Startup;
using Embermoor.Meta.DailyQuests;
using Embermoor.Meta.Economy;

namespace Harness.Saves;

/// <summary>Stars and tokens to spend, and milestones in every state.</summary>
public sealed class FestivalPreset : ISavePreset
{
    /// <summary>For what runs on the machine's clock, which may stand between two festivals.</summary>
    public static void MoveClockIntoFestival(GameCore game)
    {
        var (festival, time) = (game.FestivalManager, game.CoreLogicManager.Time);
        while (!festival.IsFestivalAchievementsActive())
        {
            time.AppendedTime += 24;
            festival.Tick(time.GetTimestamp());
        }
    }

    public void Apply(GameCore game, SaveAge age)
    {
        game.CurrencyManager.AddCurrencyAmount(CurrencyType.FestivalCurrency, 250, null);
        game.CurrencyManager.AddCurrencyAmount(CurrencyType.RecurringCurrency, 130, null);
        game.FestivalManager.AddMilestoneProgress(750);
        game.FestivalManager.GetMilestoneData()[0].Status = RewardStatus.Collected;
    }
}
