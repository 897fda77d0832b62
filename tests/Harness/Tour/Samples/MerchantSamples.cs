using Embermoor.Meta.Merchants.Views;

namespace Harness.Tour.Samples;

internal sealed class SummonSample : WindowSample<ShopSpawnWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new ShopSpawnWindowData("marksman"));
}

internal sealed class SummonLockedSample : WindowSample<ShopSpawnWindow>
{
    public override string State => "Locked";

    public override Task Open(GameDriver driver) => driver.Show(new ShopSpawnWindowData("warder"));
}
