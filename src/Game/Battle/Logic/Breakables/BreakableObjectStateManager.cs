using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Breakables;

public sealed class BreakableObjectState
{
    public required string SpawnPointID { get; init; }

    /// <summary>When the object comes back, in milliseconds since 1970.</summary>
    public long RespawnTime { get; set; }
}

public sealed class BreakableObjectsState : TrackingState
{
    /// <summary>The broken objects by the names of their spawn points. An object is listed until it is shown again.</summary>
    public Dictionary<string, BreakableObjectState> BrokenObjectsStates { get; init; } = [];
}

/// <summary>Pays the loot of broken objects, and saves until when they stay broken. Time also passes while the game is closed.</summary>
public sealed class BreakableObjectStateManager(
    IStateProvider state, ILog log, EventManager eventManager, BreakableObjectsDataContainer definitions, BattleManager battle,
    LootSystem lootSystem, TimeTool time)
    : StateManager<BreakableObjectsState>(state, log, eventManager)
{
    private const string LootSource = "break_object";

    public IReadOnlyList<BreakableObjectsData> AllData => definitions.ItemsDataMap;
    public IReadOnlyDictionary<string, BreakableObjectState> States => _state.BrokenObjectsStates;

    public BreakableObjectsData? GetData(string id)
    {
        if (!definitions.ItemsDataMap.TryGetValue(id, out var data))
            Debug.LogError($"Failed to get data for: {id}");

        return data;
    }

    public string? GetObjectPrefabID(string id) => GetData(id)?.PrefabID;

    /// <summary>Saves that the object at a spawn point is broken, and starts its cooldown.</summary>
    public void BreakObject(string id, string point)
    {
        if (GetData(id) is not { } data)
            return;

        var due = time.GetTimestamp().Value + GetCoolDown(data);
        _state.BrokenObjectsStates[point] = new BreakableObjectState { SpawnPointID = point, RespawnTime = due };
        Save();
        // Saved together with the loot, or a crash could keep that and bring the object back.
        StateProvider.KeepChangesTogether();
    }

    /// <summary>
    /// Chooses the random loot of a broken object, and pays its currencies and experience. The caller has to drop the items. Null for an
    /// unknown id.
    /// </summary>
    public Loot? GetLoot(string id)
    {
        if (GetData(id) is not { } data)
            return null;

        var loot = new Loot(data.Experience, data.Currencies, lootSystem.GetRandomizeLoot(data.DropLoot));
        battle.ApplyLoot(loot, LootSource, bossLoot: false);
        EventManager.PushEvent(new BreakableObjectDestroyedEvent(id));
        return loot;
    }

    /// <summary>Whether the cooldown of the object at a spawn point is still running.</summary>
    public bool IsWaiting(string id, string point)
    {
        if (!_state.BrokenObjectsStates.TryGetValue(point, out var broken) || GetData(id) is not { } data)
            return false;

        // Not in LimitWaits, because only the caller knows which object stood at the point.
        if (time.Limit(broken.RespawnTime, GetCoolDown(data)) is var due && due != broken.RespawnTime)
        {
            broken.RespawnTime = due;
            Save();
        }

        return time.GetTimestamp().Value < broken.RespawnTime;
    }

    public void RemoveState(string point)
    {
        if (_state.BrokenObjectsStates.Remove(point))
            Save();
    }

    public void RestoreObject(string point) => RemoveState(point);

    /// <summary>Deletes the saved state of all spawn points except for these.</summary>
    public void KeepOnly(IEnumerable<string> points)
    {
        foreach (var point in _state.BrokenObjectsStates.Keys.Except(points).ToList())
            RemoveState(point);
    }

    protected override void CreateNewState() => _state = new BreakableObjectsState();

    private static long GetCoolDown(BreakableObjectsData data) => data.CoolDown * 1000;
}
