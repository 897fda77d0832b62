namespace Embermoor.Meta.Shop.Packs;

/// <summary>A special pack with its prices and boxes. Its definition, <see cref="SpecialPackData"/>, only has their ids.</summary>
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
    /// <summary>The price in gold after this many openings on the same day.</summary>
    public int GetCost(int level) =>
        costs.TryGetValue(level, out var cost) ? cost : throw new KeyNotFoundException($"Level {level} not fount");
}

/// <summary>A <see cref="SpecialBoxData"/> with its positions in place of their ids.</summary>
public sealed class SpecialPackBox(SpecialBoxData data, IReadOnlyDictionary<SpecialPackPosition, float> positions)
{
    public SpecialBoxData Data => data;

    /// <summary>The box's positions, each of which can give one item → the chance that it does, from 0 to 1.</summary>
    public IReadOnlyDictionary<SpecialPackPosition, float> Positions => positions;

    public IEnumerable<SpecialPackItem> AllItems => positions.Keys.SelectMany(position => position.Items.Keys);
}

/// <summary>A part of a box, which gives one of its items or nothing.</summary>
public sealed class SpecialPackPosition(IReadOnlyDictionary<SpecialPackItem, float> items)
{
    /// <summary>The possible items, one of which is chosen at random → weight.</summary>
    public IReadOnlyDictionary<SpecialPackItem, float> Items => items;
}

public sealed class SpecialPackItem(string item, int amount)
{
    /// <summary>The id of the reward, such as "scroll_weapon".</summary>
    public string Item => item;

    public int Amount => amount;
}
