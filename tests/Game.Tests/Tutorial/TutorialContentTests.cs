using System.Text.RegularExpressions;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Abilities;
using Embermoor.UI.Tutorial.Actions;
using Embermoor.UI.Tutorial.Conditions;
using Embermoor.UI.Tutorial.Markers;
using Embermoor.UI.Tutorial.Steps;
using Embermoor.UI.Unlocks;

namespace Game.Tests.Tutorial;

public partial class TutorialContentTests
{
    [Fact]
    public void Every_name_in_the_steps_means_something()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        var steps = Content.Load<TutorialData>("TutorialSteps")!.Steps;
        var parts = Content.Names<Template>().ToList()
            .SelectMany(name => Content.Load<Template>(name)!.Root.GetAllInChildren<Component>(inactiveToo: true)).ToList();
        var markers = parts.OfType<TutorialHelperIdentifier>().Select(marker => marker.ObjectName).ToHashSet();
        var clicks = parts.OfType<TutorialHelperClicking>().Select(marker => marker.ObjectName).ToHashSet();
        var windows = parts.OfType<TutorialHelperWindow>().Select(marker => marker.WindowName).ToHashSet();
        var objects = parts.OfType<TutorialHelperActiveGameObject>().Select(marker => marker.Name).ToHashSet();
        var names = steps.ConvertAll(step => step.StepName);

        Assert.Distinct(names);
        Assert.True(steps[^1].Save);
        Assert.All(steps.SelectMany(step => step.StepsToBreak), name => Assert.Contains(name, names));
        Assert.All(steps.SelectMany(step => (ConditionBaseData[])
            [.. step.ActivatedConditions, .. step.CompletedConditions, .. step.KnownConditions]), condition =>
        {
            Assert.False(condition.IsNullOrEmpty);
            condition.CheckCondition(new(game.TutorialManager, game.CoreLogicManager.ServiceProvider));
            Assert.Empty(condition switch
            {
                ConditionClickObjectData click => Missing(clicks, click.ObjectName),
                ConditionActiveWindowData window => window.WindowsName.Except(windows),
                ConditionActiveGameObjectData active => active.GameObjectNames.Except(objects),
                ConditionCompletedStepData completed => Missing(names, completed.StepName),
                ConditionHasEquipmentWithIdData owned => owned.Ids.Where(id => game.InventoryManager.GetInventoryItemData(id) == null),
                _ => [],
            });
        });
        Assert.All(steps.SelectMany(step => step.ActivatedActions), action =>
        {
            Assert.False(action.IsNullOrEmpty);
            Assert.Empty(action switch
            {
                ActionSelectObjectData { Text: "" } select => Missing(markers, select.ObjectName),
                ActionSelectObjectData select => Missing(markers, select.ObjectName).Concat(Untranslated(game, select.Text)),
                ActionTapAndSwipeData swipe => Missing(clicks, swipe.TargetObjectName),
                ActionScrollListData scroll => Missing(markers, scroll.ListId, scroll.TargetElementId),
                ActionWorldTextData text => Untranslated(game, text.Text),
                _ => [],
            });
        });
    }

    /// <summary>Levels stand here and there: nobody else keeps them equal.</summary>
    [Theory]
    [InlineData("talent_open", "talents")]
    [InlineData("chest_open", "shop_chests")]
    [InlineData("potion_open", "potions")]
    [InlineData("fuse", "fusion")]
    public void The_guide_sends_nobody_to_what_is_not_open_yet(string step, string feature)
    {
        using var host = new HeadlessHost();
        var opens = host.StartGame().DefsManager.CommonData.UnlockUIButtons.GetLevel(feature);

        var conditions = Content.Load<TutorialData>("TutorialSteps")!.Steps.Find(data => data.StepName == step)!.ActivatedConditions;
        Assert.InRange(conditions.OfType<ConditionSufficientLevelData>().Single().Level, opens, int.MaxValue);
    }

    [Fact]
    public void The_first_level_ups_offer_the_pools_and_then_chance_takes_over()
    {
        using var host = new HeadlessHost();
        var run = host.StartGame().BattleManager;
        run.Progression.AddExperience(run.Progression.GetExperienceForLevel(5) * 1.02f);

        foreach (var pool in Content.Load<TutorialAbilitiesConfig>("TutorialAbilities")!.Pools)
        {
            var offer = run.GenerateRandomAbilities(pool.AbilityHolder)!;
            Assert.Equal(pool.Variants[0].Abilities, offer);
            Assert.All(offer, id => Assert.Contains(id, GameCore.Instance.AbilitiesManager.AbilityDataById));
            run.SelectAbility(offer[0], pool.AbilityHolder);
        }

        run.SelectAbility(run.GenerateRandomAbilities(AbilityHolder.LevelUp)![0], AbilityHolder.LevelUp);
        Assert.False(run.LevelUpSystem.CanGenerate);
    }

    private static IEnumerable<string> Missing(IEnumerable<string> known, params string[] names) =>
        names.Except(known).Where(name => !NameOfTile().IsMatch(name));

    private static IEnumerable<string> Untranslated(GameCore game, string key) => game.Localization.GetTranslation(key) == key ? [key] : [];

    /// <summary>Lists name their tiles as they fill them.</summary>
    [GeneratedRegex(@"^(\d+_Inventory_Equipment_Slot_\w+|ItemSlot_Consumable_\d+)$")]
    private static partial Regex NameOfTile();
}
