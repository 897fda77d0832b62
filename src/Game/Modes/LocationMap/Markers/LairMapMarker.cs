using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>Glows while its boss is at home, else says when he returns.</summary>
public sealed class LairMapMarker : LocationMapMarker<EnemySpawnPoint>
{
    public override void Refresh()
    {
        IsGlowing = !GameCore.Instance.EnemySpawnStateManager.TryGetRestOfTimeToSpawn(Target.Name, Target.RespawnTimeInSec, out var rest);
        if (IsGlowing)
            ShowPlate("");
        else
            ShowCountdown(TimeSpan.FromSeconds(rest));
    }
}
