namespace Embermoor.Meta.Shop.Packs;

/// <summary>A special pack with all that its definition names by id.</summary>
public sealed class SpecialPack(SpecialPackData data, SpecialPackCost cost, IReadOnlyDictionary<string, SpecialPackBox> boxes)
{
    public SpecialPackData Data => data;
    public SpecialPackCost Cost => cost;
    public IReadOnlyDictionary<string, SpecialPackBox> Boxes => boxes;

    public SpecialPackBox GetBox(string boxId) =>
        boxes.GetValueOrDefault(boxId) ?? throw new KeyNotFoundException($"SpecialPackBox {boxId} not found");
}

public sealed class SpecialPackCost(IReadOnlyDictionary<int, int> costs)
{
    public int GetCost(int level) =>
        costs.TryGetValue(level, out var cost) ? cost : throw new KeyNotFoundException($"Level {level} not fount");
}

public sealed class SpecialPackBox(SpecialBoxData data, IReadOnlyDictionary<SpecialPackPosition, float> positions)
{
    public SpecialBoxData Data => data;

    /// <summary>Position → the chance that it gives an item, from 0 to 1.</summary>
    public IReadOnlyDictionary<SpecialPackPosition, float> Positions => positions;

    public IEnumerable<SpecialPackItem> AllItems => positions.Keys.SelectMany(position => position.Items.Keys);
}

public sealed class SpecialPackPosition(IReadOnlyDictionary<SpecialPackItem, float> items)
{
    /// <summary>The items of which one is drawn, with their weights.</summary>
    public IReadOnlyDictionary<SpecialPackItem, float> Items => items;
}

public sealed class SpecialPackItem(string item, int amount)
{
    /// <summary>The id of the reward, such as "scroll_weapon".</summary>
    public string Item => item;

    public int Amount => amount;
}
