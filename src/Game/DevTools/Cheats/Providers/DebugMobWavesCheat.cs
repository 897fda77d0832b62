/*
 * Hands the level from the row's input to the waves manager; the lambda's parameter makes it an
 * int.
 */
using Embermoor.Core.Startup;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugMobWavesCheat() : CheatProvider(CheatPage.World, "Waves", "Those up to this level count as done")
{
    public override void Build(CheatRow row) =>
        row.AddButton("Set", row.AddInput("16"), (int level) => Game.MobsWavesManager.Cheat_SetMobsWaveFromLevel(level));
}
