using System.Collections.Concurrent;
using System.Reflection;
using System.Text;

namespace Embermoor.Core.Saves;

/// <summary>
/// Turns names into the numbers that stand for them in save files and saved keys. If the results changed, players would lose their saves.
/// </summary>
public static class HashHelper
{
    private static readonly ConcurrentDictionary<string, int> CalculatedHashes = new();

    /// <summary>Hashes a class by its name without the namespace, so that a class can move to another folder and keep its save.</summary>
    public static int ComputeHash(Type type) => ComputeHash(type.Name);

    public static int ComputeHash(MethodInfo method) => ComputeHash($"{method.DeclaringType?.FullName}.{method.Name}");

    public static int ComputeHash(string text) =>
        CalculatedHashes.GetOrAdd(text, static key => ComputeHash(Encoding.BigEndianUnicode.GetBytes(key)));

    /// <summary>The hash of an id, or 0 if there is none.</summary>
    public static int ComputeIdHash(string? id) => string.IsNullOrEmpty(id) ? 0 : ComputeHash(id);

    /// <param name="length">The index at which the hashed part ends, not the number of bytes.</param>
    public static int ComputeHash(byte[] data, int offset, int length) => ComputeHash(offset < length ? data.AsSpan(offset..length) : []);

    /// <summary>The string hash of early .NET, which is the same in every process. A/B test groups and saved keys depend on it.</summary>
    public static int ComputeClassicHash(string text)
    {
        var (even, odd) = (5381, 5381);
        for (var i = 0; i < text.Length; i += 2)
        {
            even = (even * 33) ^ text[i];
            if (i + 1 < text.Length)
                odd = (odd * 33) ^ text[i + 1];
        }

        return even + odd * 1566083941;
    }

    public static int ComputeHash(ReadOnlySpan<byte> data)
    {
        var hash = unchecked((int)2166136261);
        foreach (var value in data)
            hash = (hash ^ value) * 16777619;

        // Signed on purpose: the shifts to the right copy the sign.
        hash += hash << 13;
        hash ^= hash >> 7;
        hash += hash << 3;
        hash ^= hash >> 17;
        hash += hash << 5;
        return hash;
    }
}

/// <summary>Sorts types by the hash of their names, highest first.</summary>
public sealed class TypeHashComparer : IComparer<Type>
{
    public int Compare(Type? x, Type? y) => HashHelper.ComputeHash(y!).CompareTo(HashHelper.ComputeHash(x!));
}

/// <summary>Sorts methods by the hash of their names, highest first.</summary>
public sealed class MethodHashComparer : IComparer<MethodInfo>
{
    public int Compare(MethodInfo? x, MethodInfo? y) => HashHelper.ComputeHash(y!).CompareTo(HashHelper.ComputeHash(x!));
}
