using System.Numerics;
using Embermoor.Modes.LocationMap.Windows;

namespace Harness;

public static class MapDriving
{
    private const int MostDrags = 12;

    extension(GameDriver driver)
    {
        /// <summary>By its key.</summary>
        /// <param name="waitForChart">Takes a different number of frames each time, so a run that must repeat doesn't.</param>
        public async Task<LocationMapWindow> OpenMap(bool waitForChart = true)
        {
            await driver.Until(() => driver.Find("MapButton") != null, "the map's button is there");
            await driver.Press(Key.M);
            var window = await driver.WaitFor<LocationMapWindow>();

            // A worker paints it, and without a screen the game's seconds pass much faster than his.
            for (var i = 0; waitForChart && i < 3000 && !window.GetInChildren<LocationMapView>()!.IsChartShown; i++)
            {
                Thread.Sleep(10);
                await Frame.Next();
            }

            await driver.Until(() => window.WindowFrame.IsOpen, "the map is open");
            return window;
        }

        /// <summary>Drags the open map until a marker is in sight, and clicks it.</summary>
        /// <param name="marker">"HubMapMarker" or "DungeonMapMarker".</param>
        public async Task ClickOnMap(string marker)
        {
            var view = Scenes.Find<LocationMapView>()!.Object;
            var target = view.GetAllInChildren<Button>().Find(button => button.Name == marker)
                ?? throw new DriverException($"The map shows no {marker}.");
            var middle = HeadlessHost.CentreOf(view);
            for (var i = 0; i < MostDrags && Away().Length() > 150; i++)
            {
                await driver.Drag(middle, middle - Vector2.Clamp(Away(), new Vector2(-300), new Vector2(300)));
                Scenes.Find<LocationMapView>()!.Get<ScrollView>()!.StopMovement();
                await driver.Wait(0.3);
            }

            await driver.Click(HeadlessHost.CentreOf(target.Object));

            Vector2 Away() => HeadlessHost.CentreOf(target.Object) - middle;
        }
    }
}
