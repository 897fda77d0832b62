using Embermoor.Battle.Logic.Abilities;
using Embermoor.UI.Tutorial.Steps;
using Embermoor.UI.Unlocks;

namespace Harness.Saves;

public static class SavePresets
{
    private const int MiddleLevel = 22, LateLevel = 45;

    /// <summary>Brings a new game to that age, through the rules.</summary>
    public static void Apply(GameCore game, SaveAge age)
    {
        if (age == SaveAge.New)
            return;

        SkipGreetings(game);
        RaiseToLevel(game, age == SaveAge.Middle ? MiddleLevel : LateLevel);
        foreach (var preset in Discovery.CreateAll<ISavePreset>())
            preset.Apply(game, age);
        game.StateProvider.Save(async: false);
    }

    /// <summary>Tutorial, announcements, offers and today's login reward count as seen: nothing shows by itself.</summary>
    public static void SkipGreetings(GameCore game)
    {
        foreach (var step in Content.Load<TutorialData>("TutorialSteps")!.Steps)
            game.TutorialManager.CompleteStep(step.StepName);

        game.DailyRewardsStartManager.TryGetTodayReward(out _);
        foreach (var feature in Enum.GetValues<BattleWindowType>())
            game.QuickSaveManager.Add(SpawnButtonByLevel.GetHashCodeForSaving(feature), 0);

        game.ShowAdvertisingManager.IsCheatOff = true;
        foreach (var offer in game.OfferManager.Configs)
            game.OfferManager.ActivateOffer(offer.ID);
    }

    /// <summary>With the first ability that each level offers.</summary>
    public static void RaiseToLevel(GameCore game, int level)
    {
        var run = game.BattleManager;
        run.Progression.AddExperience(run.Progression.GetExperienceForLevel(level) * 1.02f);
        TakeOwedAbilities(game);
    }

    public static void TakeOwedAbilities(GameCore game)
    {
        var run = game.BattleManager;
        while (run.LevelUpSystem.CanGenerate && run.GenerateRandomAbilities(AbilityHolder.LevelUp) is [var first, ..])
            run.SelectAbility(first, AbilityHolder.LevelUp);
    }
}
