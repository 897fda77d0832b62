using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Pickups;

/// <summary>Money that bursts out of the fallen.</summary>
public sealed class ParticleLootSpawnFactory(BattleCommonResources resources)
    : BattleAssetItemsSpawnFactory<ParticleLootController>(resources)
{
    public override ParticleLootController? Spawn(string id)
    {
        var pickup = base.Spawn(id);
        if (pickup != null)
            pickup.Id = id;
        return pickup;
    }
}
