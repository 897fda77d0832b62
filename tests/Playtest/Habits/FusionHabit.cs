using Embermoor.Core.Startup;
using Embermoor.Meta.Fusion;
using Embermoor.Meta.Fusion.Windows;
using Harness;

namespace Playtest.Habits;

/// <summary>Fuses all that can be fused, starting with what is worn or upgraded.</summary>
internal sealed class FusionHabit : HubErrandHabit<FusionWindow>
{
    protected override string Person => "Smith";

    protected override bool HasErrand(GameCore game) => game.FusionManager.CanFuseAny();

    protected override async Task DoErrand(GameDriver driver, FusionWindow window, Random random)
    {
        while (HasErrand(driver.Game))
        {
            var candidates = driver.Game.FusionManager.GetEquipmentForFuse();
            var pieces = candidates.Where(piece => piece.Data.ID == candidates[0].Data.ID)
                .OrderByDescending(piece => (piece.State.IsEquiped, piece.State.Level));
            foreach (var piece in pieces.Take(FusionManager.PiecesNeeded))
                await driver.ClickItem(piece);

            await driver.Click("Fuse");
            await driver.WaitFor<FusionSuccessView>();
            await driver.Click("Continue");
            await driver.WaitFor<FusionWindow>();
        }
    }
}
