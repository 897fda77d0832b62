namespace Embermoor.Core.Balance;

/// <summary>
/// A class whose objects <see cref="InstancesBuilder{TKind, TType, TData}"/> creates, such as one kind of ability effect. One extra
/// instance, made by the constructor without parameters, serves as the factory.
/// </summary>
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
/// Creates the object that belongs to a definition, such as an ability effect, by the definition's kind. The classes are found by
/// reflection, so a new one needs no registration.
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
