using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>
/// Marks a boss on the map, and tells its name. Glows and shows the price of the teleport while the boss is there, otherwise shows the time
/// until he respawns.
/// </summary>
public sealed class LairMapMarker : LocationMapMarker<EnemySpawnPoint>
{
    [Content(Required = true)] private VectorImage _fareIcon = null!;

    public override void Refresh()
    {
        var button = Get<MapTeleportButton>()!;
        button.Destination = Target.Get<BossLair>()!.Arrival;
        button.IsFree = GameCore.Instance.LocationMapManager.Victor == Target.EnemyId;
        Get<Tooltip>()!.TextKey = LocalizationKeys.Battle.BossName(Target.EnemyId);
        IsGlowing = !GameCore.Instance.EnemySpawnStateManager.TryGetRestOfTimeToSpawn(Target.Name, Target.RespawnTimeInSec, out var rest);
        if (IsGlowing)
            ShowPlate(button.Cost > 0 ? button.Cost.ToString() : "", _fareIcon);
        else
            ShowCountdown(TimeSpan.FromSeconds(rest));
    }
}
