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
            var fusion = driver.Game.FusionManager;
            var id = fusion.GetEquipmentForFuse().First(piece => fusion.IsWorthFusing(piece.Data.ID)).Data.ID;
            var pieces = driver.Game.InventoryManager.GetEquipment().Where(piece => piece.Data.ID == id)
                .OrderByDescending(piece => (piece.State.IsEquiped, piece.State.Level)).ToList();

            // Of two worn rings he keeps one on.
            var others = pieces.Skip(1).OrderBy(piece => piece.State.IsEquiped).Take(FusionManager.PiecesNeeded - 1);
            foreach (var piece in others.Prepend(pieces[0]))
                await driver.ClickItem(piece);

            await driver.Click("Fuse");
            await driver.WaitFor<FusionSuccessView>();
            await driver.Click("Continue");
            await driver.WaitFor<FusionWindow>();
        }
    }
}
