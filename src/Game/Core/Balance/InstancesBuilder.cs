using System.Reflection;

namespace Embermoor.Core.Balance;

/// <summary>A class that one kind of definition builds. Needs a constructor without parameters.</summary>
public interface IBuildable<out TKind, out TType, in TData>
{
    TKind Kind { get; }
    TType CreateInstance(TData data);
}

public interface IBuildableInstanceData<out TKind>
{
    TKind Kind { get; }
}

/// <summary>Makes the right class for a definition by its kind. A new class is found by itself.</summary>
public abstract class InstancesBuilder<TKind, TType, TData>
    where TKind : struct, Enum
    where TType : IBuildable<TKind, TType, TData>
    where TData : IBuildableInstanceData<TKind>
{
    private static readonly Dictionary<TKind, TType> PrototypesByKind = [];

    public static void Initialize(IEnumerable<Assembly> assemblies)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetTypes()))
        {
            if (type.IsAbstract || !type.IsAssignableTo(typeof(TType)))
                continue;

            var prototype = (TType)Activator.CreateInstance(type)!;
            PrototypesByKind[prototype.Kind] = prototype;
        }
    }

    public static TType CreateInstance(TData data) => PrototypesByKind[data.Kind].CreateInstance(data);
}
