using System.Numerics;
using Embermoor.Battle.Logic.Breakables;
using Embermoor.Battle.Pickups;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Actors.Breakables;

/// <summary>
/// Spawns breakable objects at their points near the hero, removes them when he has left, and drops the loot of broken ones.
/// </summary>
public sealed class BreakableObjectsController : Component, IUpdate
{
    private const float ActivationDistance = 48, DeactivationDistance = 58;
    private const int FramesBeforeUpdate = 2;

    private readonly List<BreakableObjectSpawnPoint> _spawnPoints = [];
    private IdentifiableComponentPoolTable<AssetItem> _poolTable = null!;
    private BreakableObjectStateManager _stateManager = null!;
    private PlayerController? _hero;
    private bool _isProcessingSpawn;

    /// <summary>
    /// Index of the spawn point that was filled last. The next search starts behind it, so that a point that fails doesn't hold up the
    /// others.
    /// </summary>
    private int _lastShown;

    /// <summary>
    /// Starts to show breakable objects around the hero. Called when a chapter is loaded; deletes what was saved about objects of other
    /// chapters.
    /// </summary>
    public void Initialize(PlayerController hero)
    {
        (_hero, _stateManager) = (hero, GameCore.Instance.BreakableObjectManager);
        _poolTable = new IdentifiableComponentPoolTable<AssetItem>(new AssetItemsSpawnFactory(), "Breakable Objects", UntilDestroyed);
        _stateManager.KeepOnly(_spawnPoints.Select(point => point.Name));
    }

    public void Update()
    {
        if (!_hero.Exists() || _isProcessingSpawn || Frame.Count % FramesBeforeUpdate != 0)
            return;

        var position = _hero.Transform.Position;
        FindItemToHide(position)?.DisableObject();
        if (FindPointToFill(position) is { } point)
            SpawnAsync(point).Forget(this);
    }

    internal void Add(BreakableObjectSpawnPoint point) => _spawnPoints.Add(point);

    internal void Remove(BreakableObjectSpawnPoint point)
    {
        _spawnPoints.Remove(point);
        if (point.Item.Exists())
            point.Item.DisableObject();
    }

    private BreakableObjectItem? FindItemToHide(Vector3 hero)
    {
        foreach (var point in _spawnPoints)
        {
            if (point.Item is { IsBroken: false } item && !IsWithin(point, hero, DeactivationDistance))
                return item;
        }

        return null;
    }

    private BreakableObjectSpawnPoint? FindPointToFill(Vector3 hero)
    {
        for (var i = 1; i <= _spawnPoints.Count; i++)
        {
            var index = (_lastShown + i) % _spawnPoints.Count;
            var point = _spawnPoints[index];
            if (point.Item != null || !IsWithin(point, hero, ActivationDistance)
                || _stateManager.IsWaiting(point.ConfigObjectID, point.Name))
            {
                continue;
            }

            _lastShown = index;
            return point;
        }

        return null;
    }

    private static bool IsWithin(BreakableObjectSpawnPoint point, Vector3 hero, float distance) =>
        Vector3.DistanceSquared(point.Transform.Position, hero) <= distance * distance;

    private async Task SpawnAsync(BreakableObjectSpawnPoint point)
    {
        if (_stateManager.GetData(point.ConfigObjectID) is not { } data)
            return;

        _isProcessingSpawn = true;
        try
        {
            var asset = await _poolTable.GetItemAsync(data.PrefabID, new SpawnPoint(point.Transform.Position));
            if (point.IsLive)
                Place(asset, point, data);
            else
                asset.ReturnToPool();
        }
        finally
        {
            _isProcessingSpawn = false;
        }
    }

    private void Place(AssetItem asset, BreakableObjectSpawnPoint point, BreakableObjectsData data)
    {
        var item = point.Item = asset.Get<BreakableObjectItem>()!;
        item.Transform.Rotation = point.Transform.Rotation;
        item.Init(data);
        item.RecreateObject();
        item.Broken += OnBroken;
        item.Disabled += OnGone;
        _stateManager.RemoveState(point.Name);

        void OnBroken() => ProcessBreak(point);

        void OnGone()
        {
            item.Broken -= OnBroken;
            item.Disabled -= OnGone;
            point.Item = null;
            asset.ReturnToPool();
        }
    }

    private void ProcessBreak(BreakableObjectSpawnPoint point)
    {
        _stateManager.BreakObject(point.ConfigObjectID, point.Name);
        if (_stateManager.GetLoot(point.ConfigObjectID) is { } loot)
            LootSpawnController.Instance.SpawnLoot(loot, point.Transform.Position, LootDropSource.BreakableObject).Forget(this);
    }
}
