namespace Harness;

/// <summary>Lets a feature add its sample, habit or check as a file of its own.</summary>
public static class Discovery
{
    /// <summary>One instance of each class that extends <typeparamref name="T"/> in its assembly, sorted by name.</summary>
    public static List<T> CreateAll<T>() where T : class =>
        [.. typeof(T).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(T)) && type.GetConstructor([]) != null)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type)!)];
}
