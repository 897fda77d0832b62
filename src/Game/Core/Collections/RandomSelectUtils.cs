namespace Embermoor.Core.Collections;

public interface IWeighted
{
    float Weight { get; }
}

/// <summary>
/// Picks random elements in one pass over the candidates. Callers pass the random number generator, so that the same seed gives the same
/// picks.
/// </summary>
public static class RandomSelectUtils
{
    /// <summary>
    /// Picks an element at random, in proportion to its weight. Returns the default value if no candidate has a weight above 0 and is
    /// absent from <paramref name="existItems"/>.
    /// </summary>
    public static T? SelectByWeight<T>(IReadOnlyList<T> collection, Random random, IReadOnlyList<T>? existItems = null) where T : IWeighted
    {
        var lot = new Lot(random);
        var picked = default(T);
        for (var i = 0; i < collection.Count; i++)
        {
            var item = collection[i];
            if (item.Weight > 0 && existItems?.Contains(item) != true && lot.Draw(item.Weight))
                picked = item;
        }

        return picked;
    }

    /// <summary>
    /// Picks an element at random, in proportion to its weight, from a sequence that can't be indexed. For a list, the other overload is
    /// better, since it allocates nothing.
    /// </summary>
    public static T? SelectByWeight<T>(IEnumerable<T> collection, Random random, IReadOnlyList<T>? existItems = null) where T : IWeighted
    {
        var lot = new Lot(random);
        var picked = default(T);
        foreach (var item in collection)
        {
            if (item.Weight > 0 && existItems?.Contains(item) != true && lot.Draw(item.Weight))
                picked = item;
        }

        return picked;
    }

    public static T? SelectByWeight<T>(IReadOnlyDictionary<T, float> dictionary, Random random)
    {
        var lot = new Lot(random);
        var picked = default(T);
        foreach (var (item, weight) in dictionary)
        {
            if (weight > 0 && lot.Draw(weight))
                picked = item;
        }

        return picked;
    }

    public static T SelectRandom<T>(IReadOnlyList<T> collection, Random random) => collection[random.Next(collection.Count)];

    /// <summary>Picks a random element, or the default value from an empty sequence.</summary>
    public static T? SelectRandom<T>(IEnumerable<T> collection, Random random)
    {
        var (picked, count) = (default(T), 0);
        foreach (var item in collection)
        {
            if (++count == 1 || random.NextDouble() <= 1.0 / count)
                picked = item;
        }

        return picked;
    }

    /// <summary>Picks several random elements. The same element can be picked more than once.</summary>
    public static T[] SelectRandom<T>(IReadOnlyList<T> collection, int count, Random random)
    {
        var picks = new T[count];
        for (var i = 0; i < count; i++)
            picks[i] = SelectRandom(collection, random);

        return picks;
    }

    private struct Lot(Random random)
    {
        private float _total;

        /// <summary>
        /// Adds the next candidate to the random pick. Returns true if it replaces the candidate picked so far, which the first one always
        /// does.
        /// </summary>
        public bool Draw(float weight)
        {
            var isFirst = _total == 0;
            _total += weight;
            return isFirst || random.NextDouble() <= weight / _total;
        }
    }
}
