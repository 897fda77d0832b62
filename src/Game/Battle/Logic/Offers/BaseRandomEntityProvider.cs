using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Core.Collections;

namespace Embermoor.Battle.Logic.Offers;

/// <summary>Abilities from which offers are chosen at random.</summary>
public interface IAbilityProvider
{
    /// <summary>Chooses random abilities by weight. Returns fewer than asked for if there are no more.</summary>
    IReadOnlyList<AbilityProbability> GetRandomItems(int count, Random random, bool withoutDuplicates);

    void RemoveAbility(string abilityId);
}

/// <summary>Items from which some can be chosen at random by weight.</summary>
public class BaseRandomEntityProvider<T>(IEnumerable<T> items) where T : class, IWeighted
{
    private readonly List<T> _items = [.. items];

    public IReadOnlyList<T> Items => _items;

    /// <summary>Chooses one item at random by weight. Null when no item has a weight above 0.</summary>
    public T? GetRandomItem(Random random) => RandomSelectUtils.SelectByWeight(_items, random);

    /// <summary>Chooses items at random by weight. Returns fewer than asked for if there are no more.</summary>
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

/// <summary>The abilities that the angel can offer. The last one of each offer is chosen from a separate list.</summary>
public sealed class AngelAbilityProvider(IReadOnlyList<AngelData> items) : IAbilityProvider
{
    private readonly RandomAbilityProvider _slots = new(items.Where(item => item.SlotId == 0));
    private readonly RandomAbilityProvider _lastSlot = new(items.Where(item => item.SlotId == 1));

    /// <summary>
    /// Chooses random abilities for an offer. The same one may come twice, even with <paramref name="withoutDuplicates"/>.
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
