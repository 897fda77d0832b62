using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Dungeons;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>
/// Marks a dungeon on the map. Glows and shows the price of the teleport if the dungeon is open, otherwise shows the cooldown.
/// </summary>
public sealed class DungeonMapMarker : LocationMapMarker<DungeonPlace>
{
    [Content(Required = true)] private VectorImage _fareIcon = null!;

    public override void Refresh()
    {
        var (dungeons, button) = (GameCore.Instance.DungeonsManager, Get<MapTeleportButton>()!);
        button.Destination = Target.ExitPoint;
        IsGlowing = dungeons.IsAvailableDungeon(Target.DungeonId);
        if (IsGlowing)
            ShowPlate(button.Cost.ToString(), _fareIcon);
        else
            ShowCountdown(TimeSpan.FromMilliseconds(dungeons.GetTimeToDungeonActivation(Target.DungeonId)));
    }
}
