using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Spawns the pooled visuals of status effects.</summary>
public sealed class DamageEffectMetaController : SceneSingleton<DamageEffectMetaController>
{
    /// <summary>How far the largest blast reaches.</summary>
    private const float BlastReach = 5;

    private readonly List<StatusColour> _shown = [];
    private IdentifiablePoolTable<BattleAssetItem> _poolTable = null!;

    [Content(Required = true)]
    public StatusLooks Looks { get; set; } = null!;

    /// <summary>The event bus, for status effects that react to events such as a hit on an enemy.</summary>
    internal EventManager Events { get; private set; } = null!;
    internal IBattleRun BattleRun { get; private set; } = null!;

    public void Initialize(IdentifiablePoolTable<BattleAssetItem> poolTable, EventManager events, IBattleRun run) =>
        (_poolTable, Events, BattleRun) = (poolTable, events, run);

    public async Task<BattleAssetItem> SpawnAsync(string path, SpawnPoint spawnPoint)
    {
        var item = await _poolTable.GetItemAsync(path) ?? throw new KeyNotFoundException($"The battle's table doesn't list \"{path}\"");
        item.DestroyAssetItem -= RemoveAssetItem;
        item.DestroyAssetItem += RemoveAssetItem;
        item.Object.SetParent(spawnPoint.Parent);
        item.Transform.Position = spawnPoint.Position;
        item.Transform.LocalScale = Vector3.One;
        item.Get<StatusColour>()?.Show(_shown);
        return item;
    }

    /// <summary>
    /// Spawns the effect with this asset id at a position, plays it once and returns it to its pool. Does nothing off the screen, where
    /// mercenaries kill, too.
    /// </summary>
    public async Task PlayAsync(string path, Vector3 position)
    {
        if (Camera.Main?.Sees(position, BlastReach) == false)
            return;

        var item = await SpawnAsync(path, new SpawnPoint(position));
        item.Get<FxController>()!.Play(item.ReturnToPool);
    }

    /// <summary>
    /// Removes a destroyed visual from its pool. An idle visual stays attached to its last fighter, and is destroyed with him.
    /// </summary>
    private void RemoveAssetItem(BattleAssetItem item)
    {
        item.DestroyAssetItem -= RemoveAssetItem;
        _poolTable.RemoveItemFromPool(item.Id, item);
    }
}
