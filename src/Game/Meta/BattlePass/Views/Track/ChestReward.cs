using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Meta.BattlePass.Views.Track;

/// <summary>The picture of a chest, shown in place of a reward's icon.</summary>
public sealed class ChestReward : IdentifiableComponentPoolItem
{
    protected override string PoolName => Object.Name;
}

public sealed class BattlePassObjectResource : ResourceItem<ChestReward>;

/// <summary>Chest templates by id.</summary>
public sealed class BattlePassObjectResources : CommonResources<BattlePassObjectResource, ChestReward>;

public sealed class ChestRewardsFactory(BattlePassObjectResources resources)
{
    /// <summary>Spawns the chest picture with this id. Returns null if the id has none.</summary>
    public ChestReward? Spawn(string? id, SceneObject parent) => resources.TryGetItemById(id, out var chest) ? chest.Spawn(parent) : null;
}
