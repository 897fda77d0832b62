using System.Collections;
using System.Runtime.CompilerServices;

namespace Embermoor.Engine;

/// <summary>Copies an object tree outside of every scene. References inside the tree point into the copy.</summary>
internal static class Copier
{
    /// <summary>Null for classes that are shared.</summary>
    private static readonly Dictionary<Type, CopyPlan?> Records = [];

    public static SceneObject Copy(SceneObject original)
    {
        try
        {
            var copy = Build(original);
            Fill(original);
            return copy;
        }
        finally
        {
            Forget(original);
        }
    }

    /// <summary>Trees that may refer to each other.</summary>
    public static List<SceneObject> Copy(List<SceneObject> originals)
    {
        try
        {
            var copies = originals.ConvertAll(Build);
            originals.ForEach(Fill);
            return copies;
        }
        finally
        {
            originals.ForEach(Forget);
        }
    }

    /// <summary>All objects and components first, so that every reference finds its twin.</summary>
    private static SceneObject Build(SceneObject original)
    {
        var copy = new SceneObject(original.Name, original.Transform is Rectangle) { Tag = original.Tag, Layer = original.Layer, Active = original.Active };
        copy.Transform.CopyLocalFrom(original.Transform);
        original.Twin = copy;
        var components = original.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.IsDoomed)
                continue;
            component.CopyPlan ??= CopyPlan.Of(component.GetType());
            component.Twin = (Component)component.CopyPlan.Make();
            component.Twin.CopyPlan = component.CopyPlan;
            copy.Add(component.Twin);
        }
        var children = original.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (!children[i].IsDoomedItself)
                Build(children[i]).Attach(copy, null);
        return copy;
    }

    private static void Fill(SceneObject original)
    {
        var components = original.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i].Twin is { } twin)
                twin.CopyPlan!.CopyMembers(components[i], twin);
        var children = original.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Twin != null)
                Fill(children[i]);
    }

    private static void Forget(SceneObject original)
    {
        original.Twin = null;
        var components = original.Components;
        for (var i = 0; i < components.Count; i++)
            components[i].Twin = null;
        var children = original.ChildList;
        for (var i = 0; i < children.Count; i++)
            Forget(children[i]);
    }

    /// <summary>Things of the tree become their twins, records and lists new ones; everything else is shared.</summary>
    public static object? Value(object? value) => value switch
    {
        null or string or Asset => value,
        SceneObject o => Object(o),
        Component component => Component(component),
        Transform transform => transform.Object.Twin?.Transform ?? transform,
        Array array when array.GetType().GetElementType()!.IsValueType => array.Clone(),
        Array array => Items(array, (IList)array.Clone()),
        IList list => Items(list, (IList)Activator.CreateInstance(list.GetType())!),
        _ => Other(value),
    };

    public static SceneObject? Object(SceneObject? o) => o?.Twin ?? o;
    public static Component? Component(Component? component) => component?.Twin ?? component;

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

    private static object Other(object thing)
    {
        if (!Records.TryGetValue(thing.GetType(), out var plan))
            Records[thing.GetType()] = plan = ContentTypes.IsRecord(thing.GetType()) ? CopyPlan.Of(thing.GetType()) : null;
        if (plan == null)
            return thing;
        var copy = plan.Make();
        plan.CopyMembers(thing, copy);
        return copy;
    }

    private static IList Items(IList from, IList to)
    {
        for (var i = 0; i < from.Count; i++)
            if (to.IsFixedSize)
                to[i] = Value(from[i]);
            else
                to.Add(Value(from[i]));
        return to;
    }
}
