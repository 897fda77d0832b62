using System.Reflection;

namespace Embermoor.Engine;

/// <summary>The classes that content may name: components, assets and records marked as
/// content, from the assemblies that were named here.</summary>
public static class ContentTypes
{
    private static readonly HashSet<Assembly> Assemblies = [];
    private static readonly Dictionary<string, List<Type>> Known = [];
    private static readonly List<(Type Extended, Type Extension)> Extensions = [];

    static ContentTypes() => Add(typeof(ContentTypes).Assembly);

    /// <summary>Registers an assembly's classes for content. The engine's own are registered from the start.</summary>
    public static void Add(Assembly assembly)
    {
        lock (Known)
        {
            if (!Assemblies.Add(assembly))
                return;

            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.IsGenericTypeDefinition || !IsContent(type))
                    continue;

                if (!Known.TryGetValue(type.Name, out var same))
                    Known[type.Name] = same = [];
                same.Add(type);
                if (type.GetCustomAttribute<ContentAttribute>()?.Extends is { } extended)
                    Extensions.Add((extended, type));
            }
        }
    }

    /// <summary>Null when no class of that name is meant for content and fits the place.
    /// Classes for different places may share a name.</summary>
    /// <exception cref="FormatException">Two classes fit.</exception>
    internal static Type? Find(string name, Predicate<Type> fits)
    {
        lock (Known)
        {
            var found = Known.GetValueOrDefault(name)?.FindAll(fits) ?? [];
            return found.Count == 0 ? null
                : found.Count == 1 ? found[0]
                : throw new FormatException($"one class {name}, but there are {string.Join(" and ", found)}");
        }
    }

    internal static Type? Find(string name, Type wanted) => Find(name, wanted.IsAssignableFrom);

    /// <summary>The class that gives another one such a field, see <see cref="ContentAttribute.Extends"/>.</summary>
    internal static Type? FindExtension(Type extended, string field)
    {
        lock (Known)
            return Extensions.Find(pair => pair.Extended == extended && ContentClass.Of(pair.Extension).Find(field) != null).Extension;
    }

    /// <summary>Compiles how components are copied, which otherwise the first load of each does. On any thread.</summary>
    public static void WarmUp()
    {
        foreach (var type in All())
        {
            if (type.IsAssignableTo(typeof(Component)) && type.GetConstructor([]) != null)
                CopyPlan.Of(type);
        }
    }

    internal static List<string> FindMistakes()
    {
        var mistakes = new List<string>();
        foreach (var type in All())
        {
            try
            {
                ContentClass.Of(type);
            }
            catch (FormatException mistake)
            {
                mistakes.Add($"{type}: expected {mistake.Message}");
            }
        }

        return mistakes;
    }

    internal static bool IsRecord(Type type) =>
        type.IsDefined(typeof(ContentAttribute), true)
            && !typeof(Component).IsAssignableFrom(type) && !typeof(Asset).IsAssignableFrom(type);

    private static Type[] All()
    {
        lock (Known)
            return [.. Known.Values.SelectMany(same => same)];
    }

    private static bool IsContent(Type type) =>
        typeof(Component).IsAssignableFrom(type)
        || typeof(Asset).IsAssignableFrom(type) && type != typeof(Template) && type != typeof(SceneFile)
        || type.IsDefined(typeof(ContentAttribute), true);
}
