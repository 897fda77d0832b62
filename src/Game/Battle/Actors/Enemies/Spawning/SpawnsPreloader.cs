using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Bundles;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>Preloads the enemies of all spawn points below its object.</summary>
public sealed class SpawnsPreloader : Component
{
    private readonly HashSet<string> _spawnIds = [];
    private AssetBundlesLoader _bundlesLoader = null!;

    public async Task PreloadAsync()
    {
        CollectSpawnIds();
        await Task.WhenAll(_spawnIds.Select(_bundlesLoader.PreloadAsync));

        // Parsing a template takes time, so do it here rather than when the first enemy of its kind spawns.
        foreach (var id in _spawnIds.ToArray())
            await Content.LoadAsync<Template>(id);

        Debug.Log("Spawns assets preloaded");
    }

    public IReadOnlyCollection<string> CollectSpawnIds()
    {
        _spawnIds.Clear();
        foreach (var point in Object.GetAllInChildren<EnemySpawnPoint>(inactiveToo: true))
        {
            _spawnIds.Add(point.EnemyId);
            if (point is ProgressiveEnemySpawnPoint progressive)
                _spawnIds.UnionWith(progressive.Stages.Select(stage => stage.Id));
        }

        return _spawnIds;
    }

    protected override void OnCreated() => _bundlesLoader = GameCore.Instance.CoreLogicManager.BundlesLoader;
    protected override void OnDestroyed() => _bundlesLoader.Unload(false);
}
