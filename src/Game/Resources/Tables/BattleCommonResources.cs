using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Resources.Tables;

public sealed class BattleResourcesItem : ResourceItem<BattleAssetItem>;

/// <summary>Effects, projectiles, pickups and pets of the battle.</summary>
public sealed class BattleCommonResources : CommonResources<BattleResourcesItem, BattleAssetItem>
{
    /// <summary>Finds projectiles and zones in downloaded bundles by file name, since the game's own content can't refer to them.</summary>
    protected override BattleAssetItem? FindUnlisted(string id) =>
        Scenes.Find<GameCore>()?.CoreLogicManager.BundlesLoader.Load<Template>(id)?.Root.Get<BattleAssetItem>();

    // Copies go back to the pool of the id they were looked up by.
    protected override void InitResource(string id, BattleAssetItem item) => item.Id = id;
}
