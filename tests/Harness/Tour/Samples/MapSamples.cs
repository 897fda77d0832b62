using Embermoor.Modes.Dungeons;
using Embermoor.Modes.LocationMap.Windows;

namespace Harness.Tour.Samples;

internal sealed class LocationMapSample : WindowSample<LocationMapWindow>
{
    public override Task Open(GameDriver driver) => driver.OpenMap();
}

internal sealed class MapConfirmSample : WindowSample<MapTeleportConfirmView>
{
    public override async Task Open(GameDriver driver)
    {
        var map = await driver.OpenMap();
        var icon = Content.Load<VectorImage>("dungeon");
        map.ShowConfirmToTeleport(new LocalJourney(Scenes.Find<DungeonPlace>()!.ExitPoint, 1, "dungeon", icon));
    }
}

internal sealed class MapConfirmLandSample : WindowSample<MapTeleportConfirmView>
{
    public override string State => "land";

    public override async Task Open(GameDriver driver) =>
        (await driver.OpenMap()).ShowConfirmToTeleport(new ChapterJourney("chapter_3", 1, Content.Load<VectorImage>("bomb")));
}

internal sealed class MapOfferSample : WindowSample<MapOfferView>
{
    public override async Task Open(GameDriver driver) =>
        (await driver.OpenMap()).ShowConfirmToTeleport(new ChapterJourney("chapter_2", long.MaxValue, null));
}

internal sealed class MapNotLoadedSample : WindowSample<MapChapterBundleNotLoadedWindow>
{
    public override async Task Open(GameDriver driver) => (await driver.OpenMap()).ShowBundlesNotLoadedWindow(2);
}
