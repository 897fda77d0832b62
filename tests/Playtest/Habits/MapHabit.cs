using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Modes.LocationMap;
using Embermoor.Modes.LocationMap.Windows;
using Harness;

namespace Playtest.Habits;

/// <summary>Now and then travels home by the map, and watches an intermission when the fare is lacking.</summary>
internal sealed class MapHabit : Habit
{
    private const double MinutesBetweenJourneys = 25, MinutesWithSpareFares = 6;
    private const int SpareFares = 3;
    private const float AtHome = 10;

    private double _nextJourney = 6;

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        if (stats.Minutes < _nextJourney || driver.Find("MapButton") == null || !LocationMapController.Instance.CanUseHubTeleport())
            return false;

        var map = driver.Game.LocationMapManager;
        _nextJourney = stats.Minutes + (map.Balance >= SpareFares ? MinutesWithSpareFares : MinutesBetweenJourneys);
        return !IsThrifty || map.CanPayFare(map.GetCost(TeleportKind.Hub));
    }

    public override async Task Run(GameDriver driver, Random random)
    {
        var map = driver.Game.LocationMapManager;
        await driver.OpenMap(waitForChart: false);
        await driver.ClickOnMap("HubMapMarker");
        if (!map.CanPayFare(map.GetCost(TeleportKind.Hub)))
        {
            await driver.WaitFor<MapOfferView>();
            await driver.Click("Watch");
            await driver.Until(() => map.Balance > 0 && driver.Find("FreeBones") != null, "the intermission has paid", seconds: 15);
            await driver.ClickOnMap("HubMapMarker");
        }

        await driver.WaitFor<MapTeleportConfirmView>();
        await driver.Click("Confirm/Yes");
        await driver.Until(() => BattleController.Instance.PlayerController.Transform.Position.Length() < AtHome, "the hero is at home");
    }
}
