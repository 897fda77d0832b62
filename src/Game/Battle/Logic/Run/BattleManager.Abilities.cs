using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Offers;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Talents;

namespace Embermoor.Battle.Logic.Run;

public sealed partial class BattleManager
{
    private AngelSystem _angel = null!;
    private DemonSystem _demon = null!;
    private EngineerSystem _engineer = null!;
    private LuckyWheelSystem _luckyWheel = null!;

    public LevelUpSystem LevelUpSystem { get; private set; } = null!;

    private IEnumerable<string> Skills => AbilitySystem.Of(AbilitySource.Skill).Select(ability => ability.Data.ID);
    private IEnumerable<IAbilityProvider> PoolsOfChapter => [LevelUpSystem.Provider, _angel.Provider, _demon.Provider];

    /// <summary>The player's choice. What was not offered is ignored.</summary>
    public void SelectAbility(string abilityId, AbilityHolder holder)
    {
        if (!_hasInitBattle)
            return;

        var isTutorial = tutorial.Value?.CanReceiveTutorialAbilities() == true;
        switch (holder)
        {
            case AbilityHolder.LevelUp:
                LevelUpSystem.OnAbilitySelected(abilityId, isTutorial);
                break;
            case AbilityHolder.Angel:
                _angel.OnAbilitySelected(abilityId, isTutorial);
                break;
            case AbilityHolder.Demon:
                _demon.OnAbilitySelected(abilityId, isTutorial);
                break;
            case AbilityHolder.Engineer:
                _engineer.OnAbilitySelected(abilityId, isTutorial: false);
                break;
            case AbilityHolder.Cheat:
                AbilitySystem.Gain(abilityId);
                break;
            case AbilityHolder.Equipment:
                AbilitySystem.Replace(AbilitySource.Skill, [.. Skills, abilityId]);
                break;
        }

        Save();
    }

    public void DeclineAbility(AbilityHolder holder)
    {
        if (holder == AbilityHolder.Demon)
            _demon.OnAbilityDecline();
        else if (holder == AbilityHolder.Engineer)
            _engineer.OnAbilityDecline();

        Save();
    }

    /// <summary>Switches a skill of an amulet or a trophy off. Nothing else can be taken from the hero.</summary>
    public void RemoveAbility(string abilityId, AbilityHolder holder)
    {
        if (!_hasInitBattle || holder != AbilityHolder.Equipment)
            return;

        var skills = Skills.ToList();
        skills.Remove(abilityId);
        AbilitySystem.Replace(AbilitySource.Skill, skills);
    }

    /// <summary>Ids of what is offered, the same ones until the player answers. Null when there is nothing to choose.</summary>
    public string[]? GenerateRandomAbilities(AbilityHolder holder)
    {
        var offer = GetTutorialOffer(holder) ?? holder switch
        {
            AbilityHolder.LevelUp => LevelUpSystem.PrepareAbilities(Random, CurrentStage, withoutDuplicates: true),
            AbilityHolder.Angel => _angel.PrepareAbilities(Random, CurrentStage, withoutDuplicates: false),
            AbilityHolder.Demon => _demon.PrepareAbilities(Random, CurrentStage, withoutDuplicates: false),
            AbilityHolder.Engineer => _engineer.PrepareAbilities(Random, CurrentStage, withoutDuplicates: false),
            _ => null,
        };
        if (offer != null)
            Save();

        return offer;
    }

    /// <summary>Takes back what the hero and his items give, until it is applied again. The run's picks stay.</summary>
    public void ResetAbilities()
    {
        if (_hasInitBattle)
            AbilitySystem.ResetEffects();
    }

    public void ApplyDefaultCharacterAbilities()
    {
        if (_hasInitBattle)
            AbilitySystem.Replace(AbilitySource.Hero, AbilitiesOfHero());
    }

    public void ApplyAbilitiesFromEquipment()
    {
        if (_hasInitBattle)
            AbilitySystem.Replace(AbilitySource.Items, AbilitiesOfItems());
    }

    private void InitAbilities()
    {
        AbilitySystem = new AbilitySystem(_state.AbilityState, Player, EnemyFactory, abilities, PetsSystem, tutorial.Value);
        _state.LevelUpState ??= new LevelUpSystemState
        {
            AdditionalLevelUpCount = talents.Ability > 0
            ? 1
            : 0,
            LastTakenLevel = Progression.Level
        };
        LevelUpSystem = new LevelUpSystem(_state.LevelUpState, AbilitySystem, Progression);
        _angel = new AngelSystem(_state.AngelState, AbilitySystem);
        _demon = new DemonSystem(_state.DemonState, AbilitySystem);
        _engineer = new EngineerSystem(_state.EngineerSystemState, AbilitySystem, this, engineer)
        {
            Provider = new RandomAbilityProvider(definitions.EngineerData.AbilitiesWithProbabilities),
        };
        _luckyWheel = new LuckyWheelSystem(_state.LuckyWheelState, characteristics, tutorial.Value);
        NpcControl = new NpcControlSystem(_state.NpcControllState, _luckyWheel, _engineer);
        _angel.Answered += () => NpcControl.OnAnswered(NpcType.Angel);
        _demon.Answered += () => NpcControl.OnAnswered(NpcType.Demon);
        _engineer.Answered += () => NpcControl.OnAnswered(NpcType.Engineer);

        AbilitySystem.Restore(AbilitiesOfHero(), AbilitiesOfItems());
        AbilitySystem.OnAbilityApplied += OnAbilityApplied;
        LevelUpSystem.LevelUpCompleted += Player.OnLevelUp;
        FillPools();
    }

    /// <summary>The run never begins anew, so Glory gives its choice when it is learned.</summary>
    private void OnTalentUpgraded(TalentType talent)
    {
        if (talent == TalentType.Glory)
            _state.LevelUpState!.AdditionalLevelUpCount++;
    }

    private void OnChapterChanged(ChapterChangedEvent e) => FillPools();

    /// <summary>From the chapter where the hero is, without what he can't hold more of.</summary>
    private void FillPools()
    {
        LevelUpSystem.Provider = new RandomAbilityProvider(GenerateLevelUpAbilitiesList());
        _angel.Provider = new AngelAbilityProvider(Chapter.AngelsData);
        _demon.Provider = new RandomAbilityProvider(Chapter.DemonsData);
        _luckyWheel.SetItems(Chapter.LuckyWheelItemsByType);
        foreach (var held in AbilitySystem.AppliedAbilities.DistinctBy(ability => ability.Data.ID))
            RemoveIfFull(held.Data);
    }

    /// <summary>All that are open here, each with weight 1 unless the chapter says otherwise.</summary>
    private IEnumerable<AbilityProbability> GenerateLevelUpAbilitiesList()
    {
        var weights = abilities.GetAvailableAbilities(chapters.CurrentChapter).ToDictionary(ability => ability.ID, _ => 1f);
        foreach (var ability in Chapter.AbilityProbabilities)
            weights[ability.ID] = ability.Weight;

        return weights.Select(ability => new AbilityProbability { ID = ability.Key, Weight = ability.Value });
    }

    private void OnAbilityApplied(AbilityData data)
    {
        RemoveIfFull(data);
        Save();
    }

    private void RemoveIfFull(AbilityData data)
    {
        if (!AbilitySystem.IsFull(data))
            return;

        _luckyWheel.RemoveAbility(data.ID);
        foreach (var pool in PoolsOfChapter)
            pool.RemoveAbility(data.ID);
    }

    private string[]? GetTutorialOffer(AbilityHolder holder)
    {
        if (tutorial.Value is not { IsFirstSession: true } guide || !guide.TryGetAbilities(holder, out var offer))
            return null;

        if (holder == AbilityHolder.Demon)
            _demon.SetStage(0);
        else if (holder == AbilityHolder.Angel)
            _angel.SetStage(0);

        return [.. offer];
    }

    private IEnumerable<string> AbilitiesOfHero() => [heroes.GetCurrentCharacterDefaultAbilityId()];

    /// <summary>Amulets and trophies have skills, which work only while they are switched on.</summary>
    private IEnumerable<string> AbilitiesOfItems() => equipment.GetEquippedItems()
        .Where(item => item.Key is not (EquipmentPlace.Amulet or EquipmentPlace.Trophy))
        .SelectMany(item => item.Value.Data.Ability.Values);
}
