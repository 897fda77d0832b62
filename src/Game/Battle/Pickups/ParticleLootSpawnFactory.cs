using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Pickups;

/// <summary>Spawns the coins, gems and souls that burst out of dead enemies.</summary>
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
