using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Core.Collections;

namespace Embermoor.Battle.Logic.Offers;

/// <summary>A pool from which offers are drawn.</summary>
public interface IAbilityProvider
{
    /// <summary>Draws random abilities. There are fewer than asked for when the pool has no more to give.</summary>
    IReadOnlyList<AbilityProbability> GetRandomItems(int count, Random random, bool withoutDuplicates);

    void RemoveAbility(string abilityId);
}

/// <summary>A pool from which items are drawn by weight.</summary>
public class BaseRandomEntityProvider<T>(IEnumerable<T> items) where T : class, IWeighted
{
    private readonly List<T> _items = [.. items];

    public IReadOnlyList<T> Items => _items;

    /// <summary>Draws one item by weight. Null when no item has a weight.</summary>
    public T? GetRandomItem(Random random) => RandomSelectUtils.SelectByWeight(_items, random);

    /// <summary>Draws items by weight. There are fewer than asked for when the pool has no more to give.</summary>
    public IReadOnlyList<T> GetRandomItems(int count, Random random, bool withoutDuplicates)
    {
        var drawn = new List<T>(count);
        while (drawn.Count < count && RandomSelectUtils.SelectByWeight(_items, random, withoutDuplicates ? drawn : null) is { } item)
            drawn.Add(item);

        return drawn;
    }

    /// <summary>Removes the first item that matches, and no others.</summary>
    public void RemoveItem(Predicate<T> matches)
    {
        if (_items.FindIndex(matches) is >= 0 and var place)
            _items.RemoveAt(place);
    }
}

public sealed class RandomAbilityProvider(IEnumerable<AbilityProbability> items)
    : BaseRandomEntityProvider<AbilityProbability>(items), IAbilityProvider
{
    public void RemoveAbility(string abilityId) => RemoveItem(item => item.ID == abilityId);
}

/// <summary>The pool of the angel's abilities. The last place of each offer is drawn from a separate list.</summary>
public sealed class AngelAbilityProvider(IReadOnlyList<AngelData> items) : IAbilityProvider
{
    private readonly RandomAbilityProvider _slots = new(items.Where(item => item.SlotId == 0));
    private readonly RandomAbilityProvider _lastSlot = new(items.Where(item => item.SlotId == 1));

    /// <summary>
    /// Draws random abilities for an offer. The same one may be drawn twice, even with <paramref name="withoutDuplicates"/>.
    /// </summary>
    public IReadOnlyList<AbilityProbability> GetRandomItems(int count, Random random, bool withoutDuplicates) => count == 0
        ? []
        : [.. _slots.GetRandomItems(count - 1, random, withoutDuplicates: false),
            .. _lastSlot.GetRandomItems(1, random, withoutDuplicates: false)];

    public void RemoveAbility(string abilityId)
    {
        _slots.RemoveAbility(abilityId);
        _lastSlot.RemoveAbility(abilityId);
    }
}
