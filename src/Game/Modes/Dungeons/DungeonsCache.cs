using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>Loads each dungeon's template once, from the game's content or from its chapter's bundle, and copies it.</summary>
public sealed class DungeonsCache(Vector2 dungeonSpawnPosition)
{
    private readonly Dictionary<string, Task<Dungeon>> _database = [];

    /// <summary>Loads a dungeon's template. Calls during the loading wait for the same task. A failed load is tried again.</summary>
    public Task<Dungeon> TryLoadAsyncDungeon(string id)
    {
        if (!_database.TryGetValue(id, out var load) || load.IsFaulted)
            _database[id] = load = LoadAsync(id);

        return load;
    }

    public Dungeon Get(string id) => _database.GetValueOrDefault(id) is { IsCompletedSuccessfully: true } load
        ? load.Result.Spawn(new Vector3(dungeonSpawnPosition, 0), Quaternion.Identity)
        : throw new InvalidOperationException($"The dungeon \"{id}\" isn't loaded");

    private static async Task<Dungeon> LoadAsync(string id)
    {
        if (await Content.LoadAsync<Dungeon>(id) is { } own)
            return own;

        var bundles = GameCore.Instance.CoreLogicManager.BundlesLoader;
        var downloaded = await bundles.LoadAsync<Dungeon>(id);
        bundles.Unload(false);
        return downloaded ?? throw new KeyNotFoundException($"There is no dungeon \"{id}\"");
    }
}
