using Embermoor.Engine;

namespace Embermoor.Core.Collections;

/// <summary>A small table of keys and values that designers fill. A derived class names the types.</summary>
public abstract class ScriptableObjectList<T1, T2> : Asset
{
    public List<ScriptableObjectListElement<T1, T2>> Elements { get; set; } = [];

    /// <summary>The value of the first row with the key, or the default value if there is none.</summary>
    public T2? Get(T1 value)
    {
        var line = Elements.Find(element => EqualityComparer<T1>.Default.Equals(element.Item1, value));
        return line == null ? default : line.Item2;
    }
}

[Content]
public sealed class ScriptableObjectListElement<T1, T2>
{
    public T1 Item1 { get; set; } = default!;
    public T2 Item2 { get; set; } = default!;
}
