using System.Numerics;
using Embermoor.Core.Collections;
using Embermoor.Engine;

namespace Embermoor.Modes.Waves;

/// <summary>The arenas' templates, by the names that waves use.</summary>
public sealed class ArenaResources : ScriptableObjectList<string, ArenaMobsWaveController>;

/// <summary>Spawns an arena for the waves, far from the chapter's own ground.</summary>
public sealed class SpawnerMobsWaveArena(ArenaResources arenaResources, Vector3 arenaSpawnPosition)
{
    public static string GetArenaId(IReadOnlyList<MobsWaveData> waves)
    {
        var names = waves.Select(wave => wave.ArenaName).Distinct().ToList();
        return names.Count > 0 ? names[VisualRandom.Range(0, names.Count)] : throw new InvalidOperationException("There are no waves");
    }

    public Task<ArenaMobsWaveController> SpawnArena(IReadOnlyList<MobsWaveData> waves, CancellationToken token) =>
        SpawnArena(GetArenaId(waves), token);

    public async Task<ArenaMobsWaveController> SpawnArena(string arenaId, CancellationToken token)
    {
        var template = arenaResources.Get(arenaId) ?? throw new KeyNotFoundException($"There is no arena \"{arenaId}\"");
        await Frame.Next(token);
        var arena = template.Spawn();
        arena.Init(arenaId, arenaSpawnPosition);

        // The arena's walls and plants are created in its first frame.
        await Frame.Next(arena.UntilDestroyed);
        return arena;
    }
}
