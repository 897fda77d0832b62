using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Inventory;

/// <summary>What the run lends for the rolls.</summary>
public sealed record LootSystemArgs(ItemsManager ItemsManager, Random Random, TimeTool TimeTool);

/// <summary>Rolls what falls. The more items fell since yesterday, the rarer they become.</summary>
public sealed class LootSystem(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<LootSystemState>(state, log, eventManager), IWaiting
{
    public const int ItemsAmountToChangeChance = 20;
    public const float MultiplierToChangeChance = 0.5f;

    private static readonly Timestamp Day = Timestamp.FromHours(24);

    private LootSystemArgs _run = null!;

    /// <summary>Before the first roll of a run.</summary>
    public void Init(LootSystemArgs args)
    {
        _run = args;
        LimitWaits();
    }

    public void LimitWaits()
    {
        // There is no clock before the run.
        if (_run == null)
            return;

        _state.LastTimeOfResetCounter = _run.TimeTool.Limit(_state.LastTimeOfResetCounter);
        MarkStateChanged();
    }

    public IInventoryItemData? GetLootDataById(string id) => _run.ItemsManager.GetItemDataById(id);

    /// <summary>All that it may drop, to be shown.</summary>
    public static Loot GetLootInfo(ILootTable enemy) =>
        GetLoot(enemy, enemy.DropLoot.ToDictionary(entry => entry.Key, entry => entry.Value.Count));

    public Loot GetRandomizedLoot(ILootTable enemy) => GetLoot(enemy, GetRandomizeLoot(enemy.DropLoot));

    public static Loot GetLoot(ILoot amounts, IReadOnlyDictionary<string, int> items) =>
        new(amounts.Experience, amounts.Currencies, items);

    /// <summary>Item id → count of what falls.</summary>
    public Dictionary<string, int> GetRandomizeLoot(IReadOnlyDictionary<string, LootInfo> table)
    {
        var fallen = new Dictionary<string, int>();
        foreach (var (id, entry) in table)
        {
            // One draw serves both questions, so that the second can only take away.
            var draw = _run.Random.NextDouble();
            if (draw > entry.Chance || draw > GetAdditionalLootChanceMultiplier() * entry.Chance)
                continue;

            _state.AddedItemsCounter++;
            Save();
            fallen.Add(id, entry.Count);
        }

        return fallen;
    }

    public float GetAdditionalLootChanceMultiplier()
    {
        var now = _run.TimeTool.GetTimestamp();
        if (new Timestamp(_state.LastTimeOfResetCounter) + Day < now)
        {
            (_state.LastTimeOfResetCounter, _state.AddedItemsCounter) = (now.Value, 0);
            Save();
        }

        return MathF.Pow(MultiplierToChangeChance, _state.AddedItemsCounter / ItemsAmountToChangeChance);
    }

    protected override void CreateNewState() => _state = new LootSystemState();
}

public sealed class LootSystemState : TrackingState
{
    public int AddedItemsCounter { get; set; }

    /// <summary>In milliseconds.</summary>
    public long LastTimeOfResetCounter { get; set; }
}
