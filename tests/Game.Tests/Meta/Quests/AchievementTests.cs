using Embermoor.Core.Balance;
using Embermoor.Meta.Achievements;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;
using static Embermoor.Meta.Statistics.GameStatistics;

namespace Game.Tests.Meta.Quests;

public class AchievementTests
{
    private const string Wolves = """
        { GameStatistics: "KillMonster", parameters: ["wolf"], LocalizationKey: "wolves", CurrencyByRequirement: { 2: 1, 7: 10 } }
        """;
    private const string Monsters = """
        { GameStatistics: "KillMonster", LocalizationKey: "monsters", CurrencyByRequirement: { 3: 100, 5: 1000 } }
        """;

    [Fact]
    public void Each_tier_of_two_ladders_on_one_statistic_pays_once_even_if_the_game_is_killed()
    {
        using var core = new HeadlessCore(Define(Wolves, Monsters));
        Assert.Equal(0, ClaimAll(core));
        core.Get<StatisticsManager>().StatisticsObserver.IncreaseStatistic(KillMonster, "wolf", 5);
        Assert.Equal(1101, ClaimAll(core));

        core.Reopen();
        var achievements = core.Get<AchievementManager>();
        Assert.False(achievements.HasRewardToClaim);
        Assert.Equal(1101, ClaimAll(core));
        Assert.Equal(
            [("wolves", 7, false), ("monsters", 5, true)],
            achievements.GetAchievementsProgress()
                .Select(one => (achievements.GetDescriptionKey(one), one.RequiredAmount, one.IsRewardTaken)));
    }

    [Fact]
    public void Updates_may_add_and_take_achievements_and_tiers_without_paying_twice()
    {
        using var core = new HeadlessCore(Define(Wolves));
        core.Get<StatisticsManager>().StatisticsObserver.IncreaseStatistic(KillMonster, "wolf", 9);
        Assert.Equal(11, ClaimAll(core));

        core.SaveAndReopen(definitions: Define(Monsters));
        Assert.Single(core.Get<AchievementManager>().GetAchievementsProgress());
        Assert.Equal(1111, ClaimAll(core));

        core.SaveAndReopen(definitions: Define(Wolves.Replace("7: 10", "7: 10, 9: 10000", StringComparison.Ordinal), Monsters));
        Assert.Equal(11111, ClaimAll(core));
    }

    [Fact]
    public void Achievements_count_from_their_snapshot_but_include_that_days_login()
    {
        using var core = new HeadlessCore("{}", typeof(StatisticsManager));
        var statistics = core.Get<StatisticsManager>();
        statistics.StatisticsObserver.IncreaseStatistic(KillMonster, 40);
        statistics.StatisticsObserver.IncreaseStatistic(EquipmentCollected, "Epic", 2);
        statistics.StatisticsObserver.IncreaseStatistic(EquipmentCollected, "Rare", 5);
        statistics.StatisticsObserver.IncreaseStatistic(ArenaGames, 3);
        var achievements = new AchievementManager(core.Saves, null!, core.Events, core.Get<CommonData>(), statistics, null!);
        achievements.Setup();
        statistics.StatisticsObserver.IncreaseStatistic(KillMonster, 25);
        statistics.StatisticsObserver.IncreaseStatistic(EquipmentCollected, "Epic", 1);

        Assert.Equal([25, 1, 3, 1], [Amount(KillMonster), Amount(EquipmentCollected, "Epic"), Amount(ArenaGames), Amount(LogIn)]);

        int Amount(GameStatistics statistic, params string[] parameters) => achievements.GetCurrentStatisticAmount(statistic, parameters);
    }

    private static string Define(params string[] records) =>
        $$"""{ CommonData: { achievementDatas: [ {{string.Join(',', records)}} ] } }""";

    /// <returns>The crystals that the player then has.</returns>
    private static long ClaimAll(HeadlessCore core)
    {
        var achievements = core.Get<AchievementManager>();
        foreach (var holder in achievements.GetAchievementsProgress())
        {
            for (var click = 0; click < 4; click++)
                achievements.TryClaim(holder, "");
        }

        return core.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Soft);
    }
}
