using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Engine;
using Embermoor.UI.Tutorial;
using Embermoor.UI.Tutorial.Abilities;
using Embermoor.UI.Tutorial.Conditions;
using Embermoor.UI.Tutorial.Steps;
using static Embermoor.UI.Tutorial.Abilities.TutorialAbilitiesConfig;

namespace Game.Tests.Tutorial;

public class TutorialManagerTests
{
    private static readonly ConditionActiveWindowData BagIsOpen = new() { WindowsName = ["Bag"] };

    private static readonly TutorialData Stories = new()
    {
        Steps =
        [
            new() { StepName = "open", CompletedConditions = [BagIsOpen] },
            new()
            {
                StepName = "wear", Save = true, StepsToBreak = ["open"],
                ActivatedConditions = [new ConditionCompletedStepData { StepName = "open" }, BagIsOpen],
                CompletedConditions = [new ConditionClickObjectData { ObjectName = "equip" }],
            },
            new() { StepName = "last", Save = true, CompletedConditions = [new ConditionClickObjectData { ObjectName = "ok" }] },
        ],
    };

    [Fact]
    public void A_story_starts_over_when_it_breaks_off_and_stays_done_once_it_is_saved()
    {
        using var core = new HeadlessCore();
        var tutorial = Load(core);
        tutorial.SetClickedObject("equip");
        tutorial.SetOpenWindow("Bag");
        tutorial.UpdateStep();
        Assert.Equal("wear", tutorial.CurrentStep?.StepName);

        tutorial.SetCloseWindow("Bag");
        Assert.Equal("open", tutorial.CurrentStep?.StepName);

        tutorial.SetOpenWindow("Bag");
        core.SaveAndReopen();
        tutorial = Load(core);
        Assert.Equal("open", tutorial.CurrentStep?.StepName);

        tutorial.SetOpenWindow("Bag");
        tutorial.SetClickedObject("equip");
        core.SaveAndReopen();
        tutorial = Load(core);
        Assert.Equal(["open", "wear"], tutorial.CompletedSteps);
        Assert.Equal("last", tutorial.CurrentStep?.StepName);
    }

    [Fact]
    public void Who_does_by_himself_what_a_story_leads_to_is_not_told_how()
    {
        using var core = new HeadlessCore();
        var tutorial = core.Get<TutorialManager>();
        var click = new ConditionClickObjectData { ObjectName = "learn" };
        tutorial.LoadSteps(new TutorialData
        {
            Steps =
            [
                new() { StepName = "walk", Save = true, CompletedConditions = [BagIsOpen] },
                new() { StepName = "visit", CompletedConditions = [new ConditionActiveWindowData { WindowsName = ["Sage"] }] },
                new()
                {
                    StepName = "learn", Save = true, StepsToBreak = ["visit"], CompletedConditions = [click], KnownConditions = [click],
                    ActivatedConditions = [new ConditionCompletedStepData { StepName = "visit" }],
                },
            ],
        });

        tutorial.SetClickedObject("learn");
        Assert.Equal(("walk", true), (tutorial.CurrentStep?.StepName, tutorial.IsEnable));
        tutorial.SetOpenWindow("Bag");
        Assert.Equal((null, false), (tutorial.CurrentStep, tutorial.IsEnable));
        core.SaveAndReopen();
        Assert.Equal(["visit", "learn", "walk"], core.Get<TutorialManager>().CompletedSteps);
    }

    [Fact]
    public void It_runs_until_every_step_that_is_not_locked_is_completed()
    {
        using var core = new HeadlessCore("""{ "TutorialDefinition": { "stepLocksData": [{ "id": "open", "is_locked": true }] } }""");
        var tutorial = Load(core);
        tutorial.CompleteStep("wear");
        tutorial.CompleteStep("wear");
        Assert.Equal((true, "last"), (tutorial.IsEnable, tutorial.CurrentStep?.StepName));

        tutorial.SetClickedObject("ok");
        Assert.False(tutorial.IsEnable);
    }

    [Theory]
    [InlineData(ConditionType.SelectedAbilityInPrevPool, "a", "x")]
    [InlineData(ConditionType.SelectedAbilityInPrevPool, "b", "fallback")]
    [InlineData(ConditionType.NoOneSelected, "b", "x")]
    [InlineData(ConditionType.NoOneSelected, "x", "fallback")]
    [InlineData(ConditionType.UseUnselectedAbilityFromPrevPools, "a", "x b")]
    public void The_second_offer_follows_from_the_first_pick(ConditionType condition, string pick, string expected)
    {
        using var host = new HeadlessHost();
        using var core = new HeadlessCore();
        var tutorial = core.Get<TutorialManager>();
        TutorialAbilityVariant special = new()
        { Abilities = ["x"], Condition = condition, PrevPool = 1, PrevSelectedAbility = "a", PrevPools = [1] };
        TutorialAbilityPool[] pools =
        [
            new() { Id = 1, Variants = [new() { Abilities = ["a", "b"] }] },
            new() { Id = 2, Variants = [special, new() { Abilities = ["fallback"] }] },
        ];
        tutorial.LoadAbilities(pools);
        Assert.Equal(("a b", "a b"), (Offer(tutorial), Offer(tutorial)));
        Assert.False(tutorial.TryGetAbilities(AbilityHolder.Angel, out _));

        tutorial.AbilitySelected(pick);
        Assert.False(tutorial.CanReceiveTutorialAbilities());
        core.SaveAndReopen();
        host.Wait(core.Get<BattleManager>().StartNewBattleAsync("chapter_1", ChapterKind.Normal));
        tutorial = core.Get<TutorialManager>();
        tutorial.LoadAbilities(pools);
        Assert.Equal(expected, Offer(tutorial));

        tutorial.AbilitySelected("x");
        Assert.Null(Offer(tutorial));
    }

    [Fact]
    public void A_pool_without_a_suitable_variant_leaves_the_offer_to_chance()
    {
        using var core = new HeadlessCore();
        var tutorial = core.Get<TutorialManager>();
        tutorial.LoadAbilities([new() { Id = 7, Variants = [new() { Condition = ConditionType.SelectedAbilityInPrevPool }] }]);

        using (Log.Expect("No suitable variants in pool 7"))
            Assert.Null(Offer(tutorial));
    }

    private static string? Offer(TutorialManager tutorial) =>
        tutorial.TryGetAbilities(AbilityHolder.LevelUp, out var abilities) ? string.Join(' ', abilities) : null;

    private static TutorialManager Load(HeadlessCore core)
    {
        var tutorial = core.Get<TutorialManager>();
        tutorial.LoadSteps(Stories);
        return tutorial;
    }
}
