/*
 * These rows change the hero in the current battle: abilities, experience, its rate, two damage
 * flags and the talents. Each Build only connects controls to lambdas, and these look up the
 * managers when they run. Apart from the talents, which have their own manager, the changes go
 * through the battle manager.
 */
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugAbilityProvider() : CheatProvider(CheatPage.Hero, "Ability", "Uber: fast, wide and piercing")
{
    /// <summary>
    /// How often each ability is selected by one press of Uber: 5 + 3 + 1 + 1 makes 10 selections.
    /// </summary>
    private static readonly (string Id, int Times)[] Uber = [("haste", 5), ("front_shot", 3), ("ricochet", 1), ("piercing_shots", 1)];

    public override void Build(CheatRow row)
    {
        var ability = row.AddDropdown(Game.AbilitiesManager.AbilityDataById.Keys);
        row.AddButton("Apply", () => Select(ability()));
        row.AddButton("Uber", () =>
        {
            // Repeats each ID by its count, in the order of the table: "haste" five times, then
            // "front_shot" three times, and so on.
            foreach (var id in Uber.SelectMany(each => Enumerable.Repeat(each.Id, each.Times)))
                Select(id);
        });
    }

    private static void Select(string id) => Game.BattleManager.SelectAbility(id, AbilityHolder.Cheat);
}

public sealed class DebugExperienceProvider() : CheatProvider(CheatPage.Hero, "Experience", "Each level deals its cards")
{
    public override void Build(CheatRow row) =>
        row.AddButton("Add", row.AddInput("1000"), (int amount) => Game.BattleManager.Progression.AddExperience(amount));
}

public sealed class ExperienceRateCheat() : CheatProvider(CheatPage.Hero, "Experience rate", "Also multiplies crystals")
{
    /// <summary>
    /// The input gets a function instead of a fixed text, so it can show the rate that is in force.
    /// </summary>
    public override void Build(CheatRow row) =>
        row.AddButton("Set", row.AddInput(() => Game.BattleManager.ResourceRate), (float rate) => Game.BattleManager.ResourceRate = rate);
}

public sealed class DebugImmortalProvider() : CheatProvider(CheatPage.Hero, "Immortal", "Nothing hurts the hero")
{
    /// <summary>
    /// Looked up at each use and not kept, so the row follows the battle manager's current one.
    /// </summary>
    private static CheatManager Cheats => Game.BattleManager.CheatManager;

    /// <summary>
    /// The caption names what the next press will do, and the press flips the flag.
    /// </summary>
    public override void Build(CheatRow row) =>
        row.AddButton(() => Cheats.IsImmortal ? "deactivate immortal" : "activate immortal", () => Cheats.IsImmortal ^= true);
}

public sealed class DebugMaxDamageProvider() : CheatProvider(CheatPage.Hero, "Max damage", "Every shot kills")
{
    private static CheatManager Cheats => Game.BattleManager.CheatManager;

    public override void Build(CheatRow row) =>
        row.AddButton(() => Cheats.IsMaxDamage ? "deactivate max damage" : "activate max damage", () => Cheats.IsMaxDamage ^= true);
}

public sealed class DebugTalentProvider() : CheatProvider(CheatPage.Hero, "Talents", "Every step, for nothing")
{
    public override void Build(CheatRow row) => row.AddButton("Unlock all", () =>
    {
        // Two talent steps of the tutorial are completed along with the unlock, "talent_open"
        // before "talent".
        Game.TalentManager.Cheat_UnlockAll();
        Game.TutorialManager.CompleteStep("talent_open");
        Game.TutorialManager.CompleteStep("talent");
    });
}
