using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;

namespace Embermoor.Battle.UI.World;

/// <summary>Creates the health bars over the hero and his enemies.</summary>
public sealed class WorldHealthBarController : SceneSingleton<WorldHealthBarController>
{
    [Content(Required = true)] private PlayerWorldHealthBar _playerHealthBar = null!;
    [Content(Required = true)] private DamageTextMetaController _damageTextMetaController = null!;
    [Content(Required = true)] private CrowdedBars _crowdedBars = null!;

    private BarPool<EnemyWorldHealthBar> EnemyBars => field ??= new("HealthBar_Enemy_Prefab", "Health_Bars", UntilDestroyed);

    public async Task<EnemyWorldHealthBar> GetEnemyHealthBarAsync(SceneObject parent, ILoot enemyLoot, HealthBarType type)
    {
        var bar = await EnemyBars.TakeAsync(parent);
        bar.Initialize(_damageTextMetaController, enemyLoot, type);
        return bar;
    }

    public void ReturnToPool(EnemyWorldHealthBar? bar)
    {
        if (!bar.Exists())
            return;

        bar.ReturnToPool();
        EnemyBars.PutAway(bar);
    }

    public PlayerWorldHealthBar GetPlayerHealthBar(SceneObject parent)
    {
        var bar = _playerHealthBar.Spawn(parent);
        bar.Initialize(_damageTextMetaController);
        _damageTextMetaController.HeroBar = _crowdedBars.HeroBar = bar;
        return bar;
    }
}
