namespace Embermoor.Core.Balance;

/// <summary>A prototype that creates the objects for one kind of definition. Needs a constructor without parameters.</summary>
public interface IBuildable<out TKind, out TType, in TData>
{
    TKind Kind { get; }
    TType CreateInstance(TData data);
}

public interface IBuildableInstanceData<out TKind>
{
    TKind Kind { get; }
}

/// <summary>
/// Creates the object for a definition by the definition's kind. Prototypes are found by reflection, so a new class needs no registration.
/// </summary>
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
