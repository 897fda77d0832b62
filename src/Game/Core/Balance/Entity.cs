using System.Collections.ObjectModel;
using Embermoor.Core.Collections;

namespace Embermoor.Core.Balance;

public interface IEntity
{
    string ID { get; }
}

/// <summary>A definition with an id, by which other definitions and saves refer to it.</summary>
public class Entity : IEntity
{
    [SheetColumnName("Id", "ID")]
    public required string ID { get; init; }
}

public class WeightedEntity : Entity, IWeighted
{
    public float Weight { get; init; }
}

/// <summary>
/// A list of definitions in the document's order, with access by id. A later definition replaces an earlier one with the same id.
/// </summary>
public sealed class EntityLookup<T> : KeyedCollection<string, T> where T : IEntity
{
    protected override string GetKeyForItem(T item) => item.ID;

    protected override void InsertItem(int index, T item)
    {
        if (TryGetValue(item.ID, out var earlier))
            SetItem(IndexOf(earlier), item);
        else
            base.InsertItem(index, item);
    }
}
