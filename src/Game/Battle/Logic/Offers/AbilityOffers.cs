using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Visitors;

namespace Embermoor.Battle.Logic.Offers;

/// <summary>
/// The offers of abilities in a run, by level-ups, visitors and the fortune teller's wheel, with the pools of the current chapter.
/// </summary>
public sealed class AbilityOffers(
    AbilitySystem held, LevelUpSystem levelUp, AngelSystem angel, DemonSystem demon, EngineerSystem engineer,
    LuckyWheelSystem luckyWheel, ITutorialManager? tutorial)
{
    private IEnumerable<string> Skills => held.Of(AbilitySource.Skill).Select(ability => ability.Data.ID);
    private IEnumerable<IAbilityProvider> PoolsOfChapter => [levelUp.Provider, angel.Provider, demon.Provider];

    public void Select(string abilityId, AbilityHolder holder)
    {
        var isTutorial = tutorial?.CanReceiveTutorialAbilities() == true;
        switch (holder)
        {
            case AbilityHolder.LevelUp:
                levelUp.OnAbilitySelected(abilityId, isTutorial);
                break;
            case AbilityHolder.Angel:
                angel.OnAbilitySelected(abilityId, isTutorial);
                break;
            case AbilityHolder.Demon:
                demon.OnAbilitySelected(abilityId, isTutorial);
                break;
            case AbilityHolder.Engineer:
                engineer.OnAbilitySelected(abilityId, isTutorial: false);
                break;
            case AbilityHolder.Cheat:
                held.Gain(abilityId);
                break;
            case AbilityHolder.Equipment:
                held.Replace(AbilitySource.Skill, [.. Skills, abilityId]);
                break;
        }
    }

    public void Decline(AbilityHolder holder)
    {
        if (holder == AbilityHolder.Demon)
            demon.OnAbilityDecline();
        else if (holder == AbilityHolder.Engineer)
            engineer.OnAbilityDecline();
    }

    public void SwitchOff(string skillId)
    {
        var skills = Skills.ToList();
        skills.Remove(skillId);
        held.Replace(AbilitySource.Skill, skills);
    }

    /// <summary>
    /// Returns the ids of the abilities to offer, the same ones until the player has answered. Null if there is nothing to choose.
    /// </summary>
    public string[]? Prepare(AbilityHolder holder, Random random, int stage) => GetTutorialOffer(holder) ?? holder switch
    {
        AbilityHolder.LevelUp => levelUp.PrepareAbilities(random, stage, withoutDuplicates: true),
        AbilityHolder.Angel => angel.PrepareAbilities(random, stage, withoutDuplicates: false),
        AbilityHolder.Demon => demon.PrepareAbilities(random, stage, withoutDuplicates: false),
        AbilityHolder.Engineer => engineer.PrepareAbilities(random, stage, withoutDuplicates: false),
        _ => null,
    };

    /// <summary>Fills the pools of all offers from a chapter. Leaves out abilities that the hero can't hold more of or use.</summary>
    /// <param name="open">Abilities that level-ups may offer in the chapter. Their weight is 1 unless the chapter sets another.</param>
    public void FillPools(ChapterData chapter, IReadOnlyList<AbilityData> open)
    {
        var weights = open.ToDictionary(ability => ability.ID, _ => 1f);
        foreach (var ability in chapter.AbilityProbabilities)
            weights[ability.ID] = ability.Weight;

        levelUp.Provider = new RandomAbilityProvider(
            weights.Select(ability => new AbilityProbability { ID = ability.Key, Weight = ability.Value }));
        angel.Provider = new AngelAbilityProvider(chapter.AngelsData);
        demon.Provider = new RandomAbilityProvider(chapter.DemonsData);
        luckyWheel.SetItems(chapter.LuckyWheelItemsByType);
        foreach (var ability in held.AppliedAbilities.Select(ability => ability.Data).Concat(open).DistinctBy(ability => ability.ID))
            RemoveIfFull(ability);
    }

    public void RemoveIfFull(AbilityData data)
    {
        if (!held.IsFull(data))
            return;

        luckyWheel.RemoveAbility(data.ID);
        foreach (var pool in PoolsOfChapter)
            pool.RemoveAbility(data.ID);
    }

    private string[]? GetTutorialOffer(AbilityHolder holder)
    {
        if (tutorial is not { IsFirstSession: true } || !tutorial.TryGetAbilities(holder, out var offer))
            return null;

        if (holder == AbilityHolder.Demon)
            demon.SetStage(0);
        else if (holder == AbilityHolder.Angel)
            angel.SetStage(0);

        return [.. offer];
    }
}
