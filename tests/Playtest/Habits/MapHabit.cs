using System.Numerics;
using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.LocationMap;
using Embermoor.Modes.LocationMap.Markers;
using Embermoor.Modes.LocationMap.Windows;
using Harness;

namespace Playtest.Habits;

/// <summary>
/// Now and then travels by the map: to the dungeon, after an intermission if the fare is lacking, or home if the map shows no far dungeon.
/// </summary>
internal sealed class MapHabit : Habit
{
    private const double MinutesBetweenJourneys = 25, MinutesWithSpareFares = 6;
    private const int SpareFares = 3;
    private const float Near = 10;

    private double _nextJourney = 6;

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        if (stats.Minutes < _nextJourney || driver.Find("MapButton") == null || !LocationMapController.Instance.CanUseHubTeleport())
            return false;

        var map = driver.Game.LocationMapManager;
        _nextJourney = stats.Minutes + (map.Balance >= SpareFares ? MinutesWithSpareFares : MinutesBetweenJourneys);
        return !IsThrifty || map.CanPayFare(map.GetCost(TeleportKind.Dungeon));
    }

    public override async Task Run(GameDriver driver, Random random)
    {
        var map = driver.Game.LocationMapManager;
        await driver.OpenMap(waitForChart: false);
        var door = Scenes.Find<DungeonMapMarker>()?.Get<MapTeleportButton>()?.Destination.Position;
        var (marker, goal) = door is { } far && !MapTeleportButton.IsNearHero(far)
            ? ("DungeonMapMarker", far)
            : ("HubMapMarker", Vector3.Zero);
        await driver.ClickOnMap(marker);
        if (marker == "DungeonMapMarker" && !map.CanPayFare(map.GetCost(TeleportKind.Dungeon)))
        {
            await driver.WaitFor<MapOfferView>();
            await driver.Click("Watch");
            await driver.Until(() => map.Balance > 0 && driver.Find("FreeBones") != null, "the intermission has paid", seconds: 15);
            await driver.ClickOnMap(marker);
        }

        await driver.WaitFor<MapTeleportConfirmView>();
        await driver.Click("Confirm/Yes");
        await driver.Until(
            () => Vector3.Distance(BattleController.Instance.PlayerController.Transform.Position, goal) < Near, "the hero is there");
    }
}
