namespace Embermoor.Core.Collections;

public static class ListExtensions
{
    /// <summary>The index of the first element that matches, or null.</summary>
    public static int? IndexOf<T>(this IReadOnlyList<T> list, Func<T, bool> matches)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (matches(list[i]))
                return i;
        }

        return null;
    }

    /// <summary>The index of the first equal element, or null.</summary>
    public static int? IndexOf<T>(this IReadOnlyList<T> list, T searching)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(searching, list[i]))
                return i;
        }

        return null;
    }

    /// <summary>Adds every pair; a key that is there already is an error.</summary>
    public static void AddRange<TKey, TValue, TAdded>(this Dictionary<TKey, TValue> target, IReadOnlyDictionary<TKey, TAdded> source)
        where TKey : notnull where TAdded : TValue
    {
        foreach (var (key, value) in source)
            target.Add(key, value);
    }
}
