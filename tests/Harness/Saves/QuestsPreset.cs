using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Statistics;
using Embermoor.Modes.Home;

namespace Harness.Saves;

/// <summary>A past of deeds, and a day that has quests and chests in every state.</summary>
internal sealed class QuestsPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        var statistics = game.StatisticsManager.StatisticsObserver;
        statistics.IncreaseStatistic(GameStatistics.KillMonster, age == SaveAge.Late ? 12_000 : 140);
        statistics.IncreaseStatistic(GameStatistics.ItemMerged, 120);
        statistics.IncreaseStatistic(GameStatistics.ItemDismantled, 3);
        statistics.IncreaseStatistic(GameStatistics.EnterDungeon, 2);

        var achievements = game.AchievementManager;
        var finished = achievements.GetCurrentAchievement(GameStatistics.ItemMerged, []);
        while (achievements.CanClaim(finished))
            achievements.TryClaim(finished, "");

        var quests = game.DailyQuestsManager;
        quests.OnGameOpened();
        game.EventManager.PushEvent(new ItemUpgradedEvent("revolvers", 2, "Common", "Weapon"));
        foreach (var quest in quests.Quests)
            quests.TakeQuestReward(quest);

        quests.TryTakeProgressReward(quests.Rewards[0], out _);
        game.EventManager.PushEvent(new ChestOpenedEvent(StatisticsManager.IronChestId, 1));
        game.EventManager.PushEvent<TeleportToBaseTriggeredEvent>();
    }
}
