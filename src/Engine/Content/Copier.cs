using System.Collections;
using System.Runtime.CompilerServices;

namespace Embermoor.Engine;

/// <summary>Copies an object tree outside of every scene. References inside the tree point into the copy.</summary>
internal static class Copier
{
    /// <summary>Null for classes that are shared.</summary>
    private static readonly Dictionary<Type, CopyPlan?> Records = [];

    // The objects being copied, so that the tree is walked only once. A nested copy uses the end of the lists.
    private static readonly List<SceneObject> Objects = [];
    private static readonly List<Component> Parts = [];

    public static SceneObject Copy(SceneObject original)
    {
        var (objects, parts) = (Objects.Count, Parts.Count);
        try
        {
            var copy = Build(original);
            Fill(parts);
            return copy;
        }
        finally
        {
            Forget(objects, parts);
        }
    }

    /// <summary>Trees that may refer to each other.</summary>
    public static List<SceneObject> Copy(List<SceneObject> originals)
    {
        var (objects, parts) = (Objects.Count, Parts.Count);
        try
        {
            var copies = originals.ConvertAll(Build);
            Fill(parts);
            return copies;
        }
        finally
        {
            Forget(objects, parts);
        }
    }

    /// <summary>Creates all objects and components first, so that every reference can be mapped to its clone.</summary>
    private static SceneObject Build(SceneObject original)
    {
        var copy = new SceneObject(original.Name, original.Transform is Rectangle)
        { Tag = original.Tag, Layer = original.Layer, Active = original.Active };
        copy.Transform.CopyLocalFrom(original.Transform);
        original.Clone = copy;
        Objects.Add(original);
        var components = original.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.IsPendingDestroy)
                continue;

            component.CopyPlan ??= CopyPlan.Of(component.GetType());
            component.Clone = (Component)component.CopyPlan.Make();
            component.Clone.CopyPlan = component.CopyPlan;
            Parts.Add(component);
            copy.Add(component.Clone);
        }

        var children = original.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            if (!children[i].IsPendingDestroySelf)
                Build(children[i]).Attach(copy, null);
        }

        return copy;
    }

    private static void Fill(int first)
    {
        var end = Parts.Count;
        for (var i = first; i < end; i++)
            Parts[i].CopyPlan!.CopyMembers(Parts[i], Parts[i].Clone!);
    }

    private static void Forget(int firstObject, int firstPart)
    {
        for (var i = firstObject; i < Objects.Count; i++)
            Objects[i].Clone = null;
        for (var i = firstPart; i < Parts.Count; i++)
            Parts[i].Clone = null;
        Objects.RemoveRange(firstObject, Objects.Count - firstObject);
        Parts.RemoveRange(firstPart, Parts.Count - firstPart);
    }

    /// <summary>Objects of the tree map to their clones, records and lists are copied, and everything else is shared.</summary>
    public static object? Value(object? value) => value switch
    {
        null or string or Asset => value,
        SceneObject o => Object(o),
        Component component => Component(component),
        Transform transform => transform.Object.Clone?.Transform ?? transform,
        Array array when array.GetType().GetElementType()!.IsValueType => array.Clone(),
        Array array => Items(array, (IList)array.Clone()),
        IList list => Items(list, (IList)Activator.CreateInstance(list.GetType())!),
        _ => Other(value),
    };

    public static SceneObject? Object(SceneObject? o) => o?.Clone ?? o;
    public static Component? Component(Component? component) => component?.Clone ?? component;

    public static List<T>? List<T>(List<T>? list)
    {
        if (list == null)
            return null;

        if (!RuntimeHelpers.IsReferenceOrContainsReferences<T>() || typeof(T) == typeof(string))
            return [.. list];

        var copy = new List<T>(list.Count);
        foreach (var item in list)
            copy.Add((T)Value(item)!);
        return copy;
    }

    private static object Other(object instance)
    {
        if (!Records.TryGetValue(instance.GetType(), out var plan))
            Records[instance.GetType()] = plan = ContentTypes.IsRecord(instance.GetType()) ? CopyPlan.Of(instance.GetType()) : null;
        if (plan == null)
            return instance;

        var copy = plan.Make();
        plan.CopyMembers(instance, copy);
        return copy;
    }

    private static IList Items(IList from, IList to)
    {
        for (var i = 0; i < from.Count; i++)
        {
            if (to.IsFixedSize)
                to[i] = Value(from[i]);
            else
                to.Add(Value(from[i]));
        }

        return to;
    }
}
