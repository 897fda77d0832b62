using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Dungeons;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>Glows and shows the fare while the dungeon is open, else its countdown.</summary>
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
