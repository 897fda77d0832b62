namespace Embermoor.Resources.Tables;

public sealed class BattleResourcesItem : ResourceItem<BattleAssetItem>;

/// <summary>Effects, projectiles, pickups and pets of the battle.</summary>
public sealed class BattleCommonResources : CommonResources<BattleResourcesItem, BattleAssetItem>
{
    // Copies go back to the pool of the id they were looked up by.
    protected override void InitResource(string id, BattleAssetItem item) => item.Id = id;
}
