using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.LocationMap;

/// <summary>Opens the map. As long as it is on the HUD the chart is kept up to date, so that nobody waits for it.</summary>
public sealed class LocationMapButton : OpenBattleWindowButton<LocationMapWindowData>
{
    protected override void OnStarted() => Every(1, () =>
    {
        if (Object.ActiveInScene)
            LocationMapController.Instance.UpdateChart();
    }, Clock.Game);
}
