using Embermoor.Meta.Mercenaries;
using Embermoor.Meta.Mercenaries.Windows;

namespace Harness.Tour.Samples;

internal abstract class MercenarySample(string type, int level, string? state) : WindowSample<MercenaryWindow>
{
    public override string? State => state;

    public override Task Open(GameDriver driver) => driver.Show(new MercenaryWindowData(type));
    protected override void Prepare(GameCore game) => game.Hire(type, level);
}

internal sealed class HiredMercenarySample() : MercenarySample("watchman", 2, null);
internal sealed class VeteranMercenarySample() : MercenarySample("ferryman", 5, "AtAltar");
internal sealed class LockedMercenarySample() : MercenarySample("templar", 0, "Locked");

/// <summary>He has one of two places, so no third is sold.</summary>
internal sealed class MercenaryAltarSample : WindowSample<MercenaryAltarWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new MercenaryAltarWindowData());

    protected override void Prepare(GameCore game)
    {
        game.Hire("ferryman", 5);
        game.FillMercenaryBags();
        game.MercenaryManager.UpgradeAltar(game.MercenaryManager.GetNextUpgrade(AltarUpgradeData.UpgradeType.Roster)!);
    }
}
