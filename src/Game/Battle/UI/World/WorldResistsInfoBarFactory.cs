using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.UI.World;

public sealed class WorldResistsInfoBarFactory : SceneSingleton<WorldResistsInfoBarFactory>
{
    private const string Bar = "ResistsInfo_Prefab";

    private IdentifiableComponentPoolTable<AssetItem>? _poolTable;

    private IdentifiableComponentPoolTable<AssetItem> PoolTable =>
        _poolTable ??= new IdentifiableComponentPoolTable<AssetItem>(new AssetItemsSpawnFactory(), "Resist_Bars", UntilDestroyed);

    public async Task<WorldResistsInfoBar> CreateAsync(SceneObject parent)
    {
        var item = await PoolTable.GetItemAsync(Bar);
        var bar = item?.Get<WorldResistsInfoBar>() ?? throw new InvalidOperationException($"{Bar} is no row of resistances");
        bar.Object.SetParent(parent, keepWorldPlacement: false);
        bar.Transform.LocalPosition = Vector3.Zero;
        return bar;
    }

    public void ReturnToPool(WorldResistsInfoBar? bar)
    {
        if (!bar.Exists())
            return;

        bar.ReturnToPool();
        bar.Object.SetParent(PoolTable.Container, keepWorldPlacement: false);
    }
}
