using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.UI.World;

/// <summary>Hangs bars over fighters.</summary>
public sealed class WorldHealthBarController : SceneSingleton<WorldHealthBarController>
{
    private const string EnemyBar = "HealthBar_Enemy_Prefab";

    [Content(Required = true)] private PlayerWorldHealthBar _playerHealthBar = null!;
    [Content(Required = true)] private DamageTextMetaController _damageTextMetaController = null!;

    private IdentifiableComponentPoolTable<AssetItem>? _poolTable;

    private IdentifiableComponentPoolTable<AssetItem> PoolTable =>
        _poolTable ??= new IdentifiableComponentPoolTable<AssetItem>(new AssetItemsSpawnFactory(), "Health_Bars", UntilDestroyed);

    public async Task<EnemyWorldHealthBar> GetEnemyHealthBarAsync(SceneObject parent, ILoot enemyLoot, HealthBarType type)
    {
        var item = await PoolTable.GetItemAsync(EnemyBar);
        var bar = item?.Get<EnemyWorldHealthBar>() ?? throw new InvalidOperationException($"{EnemyBar} is no health bar");
        bar.Object.SetParent(parent, keepWorldPlacement: false);
        bar.Transform.LocalPosition = Vector3.Zero;
        bar.Initialize(_damageTextMetaController, enemyLoot, type);
        return bar;
    }

    public void ReturnToPool(EnemyWorldHealthBar? bar)
    {
        if (!bar.Exists())
            return;

        bar.ReturnToPool();
        bar.Object.SetParent(PoolTable.Container, keepWorldPlacement: false);
    }

    public PlayerWorldHealthBar GetPlayerHealthBar(SceneObject parent)
    {
        var bar = _playerHealthBar.Spawn(parent);
        bar.Initialize(_damageTextMetaController);
        return bar;
    }
}
