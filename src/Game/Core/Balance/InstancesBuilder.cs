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
    private static Dictionary<TKind, TType>? _prototypesByKind;

    public static TType CreateInstance(TData data) => (_prototypesByKind ??= FindPrototypes())[data.Kind].CreateInstance(data);

    private static Dictionary<TKind, TType> FindPrototypes() => typeof(TType).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(TType)))
        .Select(type => (TType)Activator.CreateInstance(type)!)
        .ToDictionary(prototype => prototype.Kind);
}
