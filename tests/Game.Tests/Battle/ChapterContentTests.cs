using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Balance;
using Embermoor.Core.Loading;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Mercenaries;

namespace Game.Tests.Battle;

/// <summary>Rules that the values in the definitions must obey. Every broken one is told in a sentence.</summary>
public class ChapterContentTests
{
    private readonly List<string> _problems = [];

    [Fact]
    public void Every_chapter_has_monsters_gifts_and_wheels_that_work()
    {
        using var core = new HeadlessCore();
        foreach (var (id, chapter) in core.Get<ChaptersData>().ChapterById)
        {
            Check(ConstDefaults.SceneName.ChapterNames.ContainsKey(id), $"{id} has no scene");
            CheckMonsters(id, chapter, core.Get<CommonData>(), core.Get<ItemsManager>());
            CheckGifts(id, chapter, core.Get<AbilitiesManager>().AbilityDataById);
            foreach (var (wheel, items) in chapter.LuckyWheelItemsByType)
                CheckWheel($"{id}'s {wheel} wheel", items, core.Get<AbilitiesManager>().AbilityDataById);
        }

        foreach (var enemy in core.Get<CommonData>().Enemies)
        {
            var rows = core.Get<ChaptersData>().ChapterById.Values.Count(chapter => chapter.Monsters.Contains(enemy.ID));
            Check(rows == 1, $"{enemy.ID} has a row in {rows} chapters, not in one");
        }

        Assert.Empty(_problems);
    }

    [Fact]
    public void Fifty_levels_ask_for_more_and_more()
    {
        using var core = new HeadlessCore();
        var steps = core.Get<ProgressionData>().Steps;
        var gaps = steps.Zip(steps.Skip(1), (level, next) => next - level).ToList();

        Assert.Equal([0, 20, 62, 140, 271, 478, 788, 1238, 1870, 2740, 3911], steps.Take(11));
        Assert.Equal((50, 3_333_740f), (steps.Count, steps[^1]));
        Assert.Equal(gaps.Order(), gaps);
    }

    [Fact]
    public void Mercenaries_of_the_last_rank_are_a_help_in_their_area()
    {
        using var core = new HeadlessCore();
        var mercenaries = core.Get<MercenaryDataContainer>();
        foreach (var mercenary in mercenaries.MercenaryCommon)
        {
            var damage = mercenaries.Mercenaries.Where(row => row.MercenaryType == mercenary.MercenaryType).Sum(row => row.PatrolmanDamage);
            var monsters = core.Get<ChaptersData>().ChapterById[mercenary.ChapterId].Monsters.Where(monster => monster.ID.EndsWith("_2"));
            var hits = monsters.Select(monster => monster.MaxHP / damage).Order().ToList();
            Check(hits[hits.Count / 2] <= 30, $"{mercenary.MercenaryType} hits the usual monster {hits[hits.Count / 2]:0} times until it falls");
        }

        Assert.Empty(_problems);
    }

    private void CheckMonsters(string chapter, ChapterData data, CommonData common, ItemsManager items)
    {
        foreach (var monster in data.Monsters)
        {
            Check(common.Enemies.Contains(monster.ID), $"{chapter} has an unknown monster '{monster.ID}'");
            Check(monster.MaxHP >= 1, $"{monster.ID} of {chapter} is dead from the start");
            foreach (var (item, drop) in monster.DropLoot)
            {
                Check(items.GetItemDataById(item) != null, $"{monster.ID} of {chapter} drops an unknown '{item}'");
                // The count of a piece would be its level.
                Check(drop.Count == 1 || !(item.Contains("equipment") || common.Equipment.Contains(item)),
                    $"{monster.ID} drops {drop.Count} {item}");
            }
        }
    }

    private void CheckGifts(string chapter, ChapterData data, IReadOnlyDictionary<string, AbilityData> abilities)
    {
        foreach (var gift in data.AbilityProbabilities.Concat(data.AngelsData).Concat(data.DemonsData))
        {
            Check(abilities.TryGetValue(gift.ID, out var ability)
                && !ability.IsHidden, $"{chapter} offers '{gift.ID}', which nobody can choose");
        }

        foreach (var weighed in data.AbilityProbabilities)
            Check(abilities[weighed.ID].StackCount > 0, $"{chapter} weighs {weighed.ID}, which has no limit");

        // What the hero holds in full leaves their hands.
        var endless = data.AngelsData.Where(IsEndless).Select(gift => gift.SlotId).ToList();
        Check(endless.Contains(0) && endless.Contains(1), $"{chapter}'s angel can have an empty hand");
        Check(data.AngelsData.All(gift => !abilities[gift.ID].CommonData.CustomRestore || abilities[gift.ID].StackCount > 0),
            $"{chapter}'s angel gives something that doesn't last");
        Check(data.DemonsData.Any(gift => IsEndless(gift) && !data.AngelsData.Any(free => free.ID == gift.ID)),
            $"{chapter}'s demon can run out of gifts of his own");

        bool IsEndless(AbilityProbability gift) => gift.Weight > 0 && abilities[gift.ID].StackCount == 0;
    }

    private void CheckWheel(string wheel, LuckyWheelItemData[] items, IReadOnlyDictionary<string, AbilityData> abilities)
    {
        foreach (var item in items.Where(item => item.RewardType == RewardType.Ability))
        {
            Check(item.Weight > 0 && abilities.ContainsKey(item.Parameters[RewardItemBase.AbilityIdKey]),
                $"{wheel} holds an ability that never comes");
        }

        // One that the hero has in full leaves the wheel, and an empty list would leave its sector blank.
        foreach (var list in items.Where(item => item.RewardType == RewardType.Ability).GroupBy(item => item.ListId))
        {
            var limits = list.Select(item => abilities[item.Parameters[RewardItemBase.AbilityIdKey]].StackCount);
            Check(limits.Contains(0), $"{wheel}'s list {list.Key} can run out");
        }

        var money = items.Where(item => item.RewardType != RewardType.Ability).ToList();
        Check(money.Exists(item => item.Stage == 0), $"{wheel} can be empty");
        foreach (var item in money.Select(item => new CurrencyRewardItem(item.RewardType, item.Parameters, 1)))
        {
            Check(item.GetAmount() > 0 && item.GetExperience() >= 0
                && item.Size is "small" or "mid" or "big", $"{wheel} has a strange prize");
        }
    }

    private void Check(bool isRight, string problem)
    {
        if (!isRight)
            _problems.Add(problem);
    }
}
